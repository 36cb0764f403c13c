/** Articles that have their specifications and their price in common. */
export interface Kind {
  /**
   * May occur in several kinds. An article goes into a kind of its own when its price or its
   * choices differ, even within one category, as rice and oil do here.
   */
  category: string
  /** Names by picture. */
  articles: Record<string, string>
  /**
   * One figure for all articles of the kind, whichever specification is chosen; this table holds
   * no surcharge for larger sizes. An article that needs another price needs another kind.
   */
  price: number
  /**
   * Each key is a choice to make and its array lists the options. The options multiply: three
   * sizes and two colours would make six variants. An empty object means there is nothing to
   * choose.
   */
  specs: Record<string, string[]>
  /** What can't be had together. */
  missing?: Record<string, string>[]
}

/**
 * Picture names are the keys of articles and occur once in the whole table, so keep new ones
 * distinct. Entries under missing must repeat the names and options of specs character for
 * character, including spaces and the × sign. An entry rules out the combinations that contain all
 * its values: for tea, 4 sizes by 3 pickings make 12, the 500 g pack alone removes 3 and the gift
 * box with the third picking 1 more, which leaves 8. The canvas bag has 6 * 4 * 2 = 48, minus 6
 * and minus 2, so 40.
 */
export const kinds: Kind[] = [
  {
    category: '茶饮滋补',
    articles: {
      tea: '云雾绿茶 明前特级 高山头采嫩芽 铁罐装 自饮送礼',
      'tea-oolong': '高山乌龙茶 清香型 手工采摘',
      'tea-black': '松烟红茶 正山小种 蜜香回甘',
      'tea-white': '白毫银针 福鼎白茶 三年陈',
    },
    price: 128,
    specs: {
      规格: ['125克 × 1 罐', '250克 × 1 罐', '250克 × 2 罐礼盒装', '500克家庭装'],
      采摘: ['明前特级', '雨前一级', '谷雨口粮茶'],
    },
    missing: [{ 规格: '500克家庭装' }, { 规格: '250克 × 2 罐礼盒装', 采摘: '谷雨口粮茶' }],
  },
  {
    category: '粮油米面',
    articles: { rice: '五常稻花香大米 当季新米真空装', millet: '有机黄小米 熬粥出油 布袋装' },
    price: 88,
    specs: { 规格: ['2.5kg', '5kg', '10kg'] },
  },
  {
    category: '粮油米面',
    articles: {
      oil: '冷榨山茶油 适合凉拌热炒',
      'soy-sauce': '原酿酱油 头道鲜 晒足 180 天',
      'oil-sesame': '小磨芝麻香油 石磨慢研',
    },
    price: 79,
    specs: { 规格: ['1L', '5L'] },
  },
  {
    category: '当季鲜果',
    articles: {
      orange: '赣南脐橙 现摘现发 单果 180 克以上',
      strawberries: '奶油草莓 凌晨采摘 坏果包赔',
      apples: '洛川红富士苹果 脆甜多汁',
      grapes: '夏黑葡萄 无籽 当天剪枝发货',
    },
    price: 39.9,
    specs: { 净重: ['5斤装', '10斤装'] },
  },
  {
    category: '杯壶餐厨',
    articles: {
      cup: '316 不锈钢保温杯 480ml 一键开盖 长效保温 12 小时',
      'flask-green': '轻量随行杯 提环盖 单手开合',
    },
    price: 129,
    specs: { 颜色: ['雾蓝', '奶白', '墨绿'] },
  },
  {
    category: '个护清洁',
    articles: { shampoo: '氨基酸洗发水 温和控油 无硅油' },
    price: 59,
    specs: { 容量: ['300ml', '500ml'] },
  },
  {
    category: '坚果零食',
    articles: { nuts: '每日坚果 混合果仁 独立小包', biscuits: '黄油曲奇 手工酥化 独立小包' },
    price: 99,
    specs: { 规格: ['7 包', '30 包礼盒'] },
  },
  {
    category: '茗茶茶具',
    articles: {
      teapot: '青瓷茶具一壶三杯 礼盒装',
      'gift-box': '四时茶礼 红绿白乌龙各一罐 区域代理礼包',
      'tea-large': '一人饮茶组 云雾绿茶配青瓷杯',
    },
    price: 268,
    specs: {},
  },
  {
    category: '美妆护肤',
    articles: { cream: '山茶花护手霜 75g 滋润不黏腻', 'face-mask': '山茶花补水面膜 5 片装' },
    price: 36,
    specs: { 香型: ['山茶花', '无香'] },
  },
  {
    category: '美妆护肤',
    articles: { serum: '烟酰胺精华液 30ml 提亮肤色' },
    price: 159,
    specs: { 规格: ['30ml', '30ml × 2'] },
  },
  {
    category: '居家布艺',
    articles: {
      towel: '长绒棉毛巾 3 条装 柔软吸水',
      blanket: '流苏盖毯 午睡沙发两用',
      pillow: '条纹靠枕 高回弹 可拆洗',
      slippers: '软底家居拖鞋 静音防滑',
    },
    price: 79,
    specs: { 颜色: ['暖杏', '陶粉', '青灰'] },
  },
  {
    category: '滋补蜂蜜',
    articles: { dates: '若羌灰枣 500 克 肉厚核小' },
    price: 36.8,
    specs: {},
  },
  {
    category: '滋补蜂蜜',
    articles: { honey: '秦岭土蜂蜜 500 克 农家自产', 'honey-osmanthus': '桂花蜂蜜 500 克 附木蜜棒' },
    price: 69,
    specs: { 规格: ['500克', '1000克'] },
  },
  {
    category: '家居小物',
    articles: { 'canvas-bag': '帆布购物袋 六色可选 可绣名字 送礼自用' },
    price: 29,
    specs: {
      颜色: ['暖杏', '陶粉', '青灰', '燕麦', '雾蓝', '墨绿'],
      规格: ['小号', '中号', '大号', '三件套礼盒'],
      工艺: ['素面', '绣名字'],
    },
    missing: [
      { 规格: '小号', 工艺: '绣名字' },
      { 颜色: '墨绿', 规格: '三件套礼盒' },
    ],
  },
  {
    category: '杯壶餐厨',
    articles: {
      pan: '铸铁煎锅 无涂层 一锅传家',
      knife: '厨师刀配榉木砧板',
      steamer: '竹编蒸笼 双层带盖',
    },
    price: 99,
    specs: { 尺寸: ['24cm', '28cm'] },
  },
  {
    category: '家居小物',
    articles: { lamp: '黄铜阅读台灯 三档调光', plant: '龟背竹盆栽 连盆发货', candle: '桂花乌龙香薰蜡烛' },
    price: 149,
    specs: {},
  },
  {
    category: '家居小物',
    articles: { umbrella: '弯柄晴雨伞 抗风十骨', notebook: '布面手账本 附签字笔' },
    price: 45,
    specs: { 颜色: ['藏青', '墨绿'] },
  },
  {
    category: '个护清洁',
    articles: {
      soap: '橄榄手工皂 三块装 附木皂托',
      'toothbrush-cups': '情侣牙刷杯套装',
      'hair-brush': '榉木气囊按摩梳',
    },
    price: 25,
    specs: {},
  },
  {
    category: '美妆护肤',
    articles: { lipstick: '丝绒口红 显白不拔干' },
    price: 89,
    specs: { 色号: ['正红', '豆沙', '陶土'] },
  },
]
