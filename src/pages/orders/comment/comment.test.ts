/*
 * Reviews an order of two articles from the list to the finished request, with one article left
 * unrated at first and pictures still uploading when the form is sent.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('a review needs stars for every article and carries its pictures', async () => {
  const app = await openApp('/pages/orderList/orderList?ty=3', { as: '13805716620' })
  await app.tap('￥164.00')
  await app.tap('评价')
  await app.see('确认提交')
  const rates = [...app.top().querySelectorAll('.van-rate')]
  // Stars count from 1, the items from 0.
  const rate = (index: number, stars: number) =>
    rates[index]!.querySelectorAll<HTMLElement>('.van-rate__item')[stars - 1]!.click()

  rate(0, 4)
  await app.tap('确认提交')
  await app.see('你有商品没有评星，无法提交')
  await app.tap('确定')
  await app.miss('你有商品没有评星，无法提交')
  rate(1, 5)
  await app.type('请填写评价内容', '柔软吸水')
  app.pickPictures(2)
  // The upload is held until after the submit, which therefore has to wait for the pictures'
  // addresses.
  const goOn = app.hold('/upload/index.php')
  await app.tap('添加图片')
  await app.tap('确认提交')
  goOn()
  await app.see('提交成功')

  const [sent] = app.received('/openapi/goods/doComment')
  const pictures = [expect.stringMatching(/uploads\/\d$/), expect.stringMatching(/uploads\/\d$/)]
  // The second article has no text, so its `content` is missing altogether.
  expect(JSON.parse(sent!.comment!)).toEqual([
    { goods_id: 141, score: 4, content: '柔软吸水', imgUrl: pictures },
    { goods_id: 121, score: 5, imgUrl: [] },
  ])
  await app.tap('确定')
  await app.see('待收货')
  expect(app.top().dataset.route).toBe('pages/orderList/orderList')
})
