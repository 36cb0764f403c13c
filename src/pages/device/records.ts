import type { Code } from '@/App'

/** What the home of whoever uses machines, or owns some, counts. */
export interface DeviceHome {
  userInfo?: { headimgurl: string; nickname: string }
  myRecord: Code
  voxin?: Code
  deviceCount: Code
}
