/**
 * Answers which provinces, cities and districts there are and turns their ids back into names. The
 * ids aren't stored but worked out from the place of each name in the table, at each level on top
 * of the parent's id. Lookups therefore go from the top down: a city is sought only among those of
 * its province, a district only among those of its city.
 */
export interface Region {
  region_id: number
  region_name: string
}

/** Some provinces, each with some of its cities and their districts. */
const names: Record<string, Record<string, string>> = {
  北京市: { 北京市: '东城区 西城区 朝阳区 海淀区 丰台区 石景山区 通州区 昌平区 大兴区 顺义区' },
  上海市: { 上海市: '黄浦区 徐汇区 长宁区 静安区 普陀区 虹口区 杨浦区 闵行区 宝山区 浦东新区 松江区' },
  浙江省: {
    杭州市: '上城区 拱墅区 西湖区 滨江区 萧山区 余杭区 临平区 钱塘区 富阳区 临安区 桐庐县 淳安县 建德市',
    宁波市: '海曙区 江北区 北仑区 镇海区 鄞州区 奉化区 余姚市 慈溪市',
    温州市: '鹿城区 龙湾区 瓯海区 瑞安市 乐清市',
    丽水市: '莲都区 龙泉市 青田县 景宁畲族自治县',
  },
  江苏省: {
    南京市: '玄武区 秦淮区 建邺区 鼓楼区 栖霞区 江宁区',
    苏州市: '姑苏区 虎丘区 吴中区 相城区 昆山市 太仓市',
  },
  安徽省: { 合肥市: '瑶海区 庐阳区 蜀山区 包河区', 黄山市: '屯溪区 黄山区 徽州区 歙县 休宁县' },
  福建省: { 福州市: '鼓楼区 台江区 仓山区', 厦门市: '思明区 湖里区 集美区', 宁德市: '蕉城区 福鼎市 福安市' },
  江西省: { 南昌市: '东湖区 西湖区 青云谱区', 赣州市: '章贡区 南康区 信丰县' },
  广东省: {
    广州市: '越秀区 海珠区 荔湾区 天河区 白云区 黄埔区 番禺区',
    深圳市: '福田区 罗湖区 南山区 宝安区 龙岗区',
    东莞市: '莞城街道 南城街道 虎门镇 长安镇',
  },
  四川省: { 成都市: '锦江区 青羊区 金牛区 武侯区 成华区', 凉山彝族自治州: '西昌市 会理市 木里藏族自治县' },
  贵州省: { 贵阳市: '南明区 云岩区 花溪区', 黔东南苗族侗族自治州: '凯里市 黎平县 从江县' },
  陕西省: { 西安市: '新城区 碑林区 莲湖区 雁塔区 未央区' },
  新疆维吾尔自治区: {
    乌鲁木齐市: '天山区 沙依巴克区 新市区 水磨沟区',
    巴音郭楞蒙古自治州: '库尔勒市 若羌县 焉耆回族自治县',
  },
}

/**
 * Places count from 1 and are added to the parent's id: 浙江省 is 30000, its 杭州市 30100 and the 西湖区
 * there 30103. Inserting a name shifts the ids after it, so new names belong at the end, and a
 * level below the provinces has room for 99.
 */
const toRegions = (list: string[], first: number, step: number): Region[] =>
  list.map((region_name, index) => ({ region_id: first + (index + 1) * step, region_name }))
const byId = (list: Region[], id: number) => list.find(({ region_id }) => region_id === id)

export const provinces = toRegions(Object.keys(names), 0, 10000)

/**
 * An unknown province has an empty list of cities, not an error.
 */
export const citiesOf = (provinceId: number) =>
  toRegions(Object.keys(names[byId(provinces, provinceId)?.region_name ?? ''] ?? {}), provinceId, 100)

/**
 * The names of a city's districts are parted by single spaces. An unknown city, or one of another
 * province, gives an empty list.
 */
export function districtsOf(provinceId: number, cityId: number) {
  const province = names[byId(provinces, provinceId)?.region_name ?? '']
  const districts = province?.[byId(citiesOf(provinceId), cityId)?.region_name ?? '']
  return toRegions(districts?.split(' ') ?? [], cityId, 1)
}

/** The three names and ids of an address; nothing where they don't lie in one another. */
export function findRegion(provinceId: number, cityId: number, districtId: number) {
  // Each id is sought only beneath the one before: 30103 isn't found under city 30200, so the
  // whole address gives nothing.
  const province = byId(provinces, provinceId)
  const city = byId(citiesOf(provinceId), cityId)
  const district = byId(districtsOf(provinceId, cityId), districtId)
  if (!province || !city || !district) return undefined
  return {
    provinceId,
    provinceName: province.region_name,
    cityId,
    cityName: city.region_name,
    districtId,
    districtName: district.region_name,
  }
}

/** The names from the province down, as far as ids are given. */
export function regionNames(provinceId = '', cityId = '', districtId = ''): string[] {
  // A missing id becomes 0, which no region has, as the first place already adds a full step.
  const [province, city, district] = [provinceId, cityId, districtId].map(Number) as [number, number, number]
  const found = [byId(provinces, province), byId(citiesOf(province), city), byId(districtsOf(province, city), district)]
  // Levels that weren't found drop out: 30000 and 30100 without a district give 浙江省 and 杭州市.
  return found.flatMap((region) => region?.region_name ?? [])
}
