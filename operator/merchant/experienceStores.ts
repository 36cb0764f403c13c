/*
 * Lets members spend the uses of a card at another member's store by entering the keeper's code. A
 * use lowers the card and writes to two lists, the card's own and the keeper's, which the two bill
 * routes then page through.
 */
import { pageOf, Refusal, type Area } from '../core'
import { timeText } from '../book'
import { perMember } from '../perMember'

/**
 * amount carries no sign; bill_type tells 1 for uses gained from 2 for uses spent.
 */
interface Use {
  remark: string
  create_time: string
  bill_type: 1 | 2
  amount: number
}

/** Cards with a number of uses, which members spend at the stores. */
export const experienceStores: Area = ({ get, post }, shop) => {
  // Codes are not stored. useCard builds each member's code and compares, so TY8620 finds the
  // member with id 8620.
  const codeOf = (id: number) => `TY${id}`
  // left and uses have to move together: eight bought at first, one less with each use.
  const cardOf = perMember(() => ({
    left: 8,
    uses: [{ remark: '购买体验卡', create_time: timeText(-3000), bill_type: 1, amount: 8 }] as Use[],
  }))
  const redeemedAt = perMember<{ headimgurl: string; nickname: string; amount: number; create_time: string }[]>(
    () => [],
  )
  get('/openapi/experienceStore/index', ({ member }) => ({
    ...{ image_url: '/shop/store-care.webp', title: '体验店次卡', card_num: cardOf(member).left },
    content: '<p>在任一体验店向店家询问编号，输入编号即可使用一次。</p><p>次卡不限使用期限，不可转赠。</p>',
  }))
  post('/openapi/experienceStore/useCard', ({ member, fields }) => {
    const keeper = shop.members.find(({ id }) => codeOf(id) === fields.code)
    if (!keeper) throw new Refusal('店家编号不正确')
    const card = cardOf(member)
    // Both refusals come before the first change, so a wrong code or an empty card costs nothing.
    if (!card.left) throw new Refusal('次数已用完')
    card.left--
    // Read once, so that the member's and the keeper's entries carry the same time.
    const create_time = timeText()
    card.uses.unshift({ remark: `在${keeper.nickname}的店使用`, create_time, bill_type: 2, amount: 1 })
    redeemedAt(keeper).unshift({ headimgurl: member.headimgurl, nickname: member.nickname, amount: 1, create_time })
  })
  get('/openapi/experienceStore/storePage', ({ member }) => ({
    ...{ headimgurl: member.headimgurl, nickname: member.nickname, code: codeOf(member.id) },
    addr_detail: '浙江省杭州市西湖区北山街 18 号',
  }))
  // Builds the whole response itself, with the page of rows directly as the result.
  const rows = (list: object[], page: number) => Response.json({ code: 0, msg: '', result: pageOf(list, page) })
  get('/openapi/experienceStore/storeBillList', ({ member, page }) => rows(redeemedAt(member), page))
  get('/openapi/experienceStore/billList', ({ member, page }) => rows(cardOf(member).uses, page))
}
