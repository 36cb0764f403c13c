/*
 * Changes a member's picture and name, checking that neither a failed upload nor an empty name
 * alters anything that is saved.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('a picture that arrives is shown and saved with the name; one that does not leaves the former', async () => {
  const app = await openApp('/pages/modifyNick/modifyNick', { as: '13805716620' })
  app.pickPictures(1)
  await app.see('更换头像')
  // Looks the address up anew at each call, so a former value can be compared with the present
  // one.
  const picture = () => app.top().querySelector('img')!.getAttribute('src')
  const former = picture()

  app.spoil('/upload/index.php', { broken: 'lost' })
  await app.tap('更换头像')
  await app.see('图片上传失败，请重试')
  expect(picture()).toBe(former)

  await app.tap('更换头像')
  await vi.waitFor(() => expect(picture()).toMatch(/uploads\/0$/))
  // An empty name is refused on the phone itself: the message appears and no updateUser request
  // leaves.
  await app.type('请输入昵称', '')
  await app.tap('保存')
  await app.see('请填写昵称')
  expect(app.received('/openapi/home/updateUser')).toEqual([])

  await app.type('请输入昵称', '小梅')
  await app.tap('保存')
  await app.miss('更换头像')
  // The new name must reach both the server's member and the app's own copy in globalData.
  expect(app.member).toMatchObject({ nickname: '小梅', headimgurl: expect.stringMatching(/uploads\/0$/) })
  expect(app.globalData.userInfo?.nickName).toBe('小梅')
})
