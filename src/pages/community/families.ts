import { computed } from 'vue'
import { globalData, type Code } from '@/App'

export interface Family {
  id?: Code
  /** In the lists of families that a member has joined. */
  family_id?: Code
  title: string
  image_url: string
  notice: string
  price?: Code
  total_member?: Code
  total_tieba?: Code
  tieba_count?: Code
  /** Who founded it. */
  author?: string
  user_id?: Code
  userList?: FamilyMember[]
}
export interface FamilyMember {
  user_id: Code
  nickname: string
  headimgurl: string
  is_creator: Code
  is_leader: Code
}
/** Answer to "/openapi/family/myFamily": the family that the member leads, if any. */
export interface OwnFamily {
  myFamily?: { id?: Code }
}

/** The operator's own word for a family. */
export const familyWord = computed(() => globalData.lang.common.family ?? '')
