/*
 * Registers the texts of the lucky programme's pages, one pack for each page, with the Chinese
 * text first and the Korean second under each key.
 */
import type { Desk } from '../core'

export function words({ pack }: Desk) {
  // The same key can read differently in another pack: duihuan is a short fragment here and a full
  // button text in xingyunDuihuan. A key therefore has to be used together with its pack.
  pack('xingyunWeizhang', {
    title: ['我的徽章', '내 배지'],
    huizhang_zuoyong: ['徽章可以兑换活跃度或佣金', '배지는 활동 점수나 커미션으로 교환할 수 있습니다'],
    zhuanzhang: ['转给他人', '보내기'],
    loading: ['正在加载', '불러오는 중'],
    nomore: ['没有更多了', '더 이상 없습니다'],
    kongkong: ['空空如也~', '내역이 없습니다'],
    duihuan: ['兑换', '교환 '],
    yige_duihuan: ['一枚徽章可兑换', '배지 하나당 '],
    cnfirm_duihuan: ['确认兑换', '교환하기'],
    num_content: ['请输入兑换数量', '교환할 수량을 입력하세요'],
    duihuan_suc: ['兑换成功', '교환되었습니다'],
  })
  // Blanks at the start or end of a Korean text are part of it and keep it apart from what stands
  // beside it; trimming them would run the words together.
  pack('xingyunGongixn', {
    duihuancheng: ['兑换成', '교환 '],
    taday_zhishu: ['今日贡献指数', '오늘의 기여 지수'],
    range_gongixn: ['排名', ' 순위'],
    details_gongixn: ['明细', ' 내역'],
    wealth_gongxianzhi: ['贡献值', '기여도'],
  })
  pack('xingyunDuihuan', {
    zhuanhuan: ['兑换金额', '교환 금액'],
    num_lable: ['请输入', ''],
    debeishu: ['的倍数', '의 배수'],
    now_shangjin: ['当前赏金', '현재 보상 '],
    kezhuanhuan: ['可兑换', '교환 가능 '],
    duihuan: ['确认兑换', '교환하기'],
  })
  pack('xingyunYueRanking', {
    wealth_shangjin: ['贡献赏金', '기여 보상'],
    details: ['明细', ' 내역'],
    not_jilu: ['您还没有相关记录!', '내역이 없습니다'],
    more_loading: ['加载中...', '불러오는 중'],
  })
  pack('xingyunGongxianDetail', {
    wealth_gongxianzhi: ['贡献值', '기여도'],
    details: ['明细', ' 내역'],
    gongxian: ['团队贡献', '팀 기여 '],
    zhitui_gongxian: ['直推贡献', '직접 기여 '],
    user: ['用户', '회원'],
    shichang_zhitui: ['市场 / 直推', '시장 / 직접'],
  })
  pack('xingyunDetailed', {
    zhichu: ['支出', '지출 '],
    shouru: ['收入', '수입 '],
    not_data: ['本月暂无收支', '이번 달 내역이 없습니다'],
  })
}
