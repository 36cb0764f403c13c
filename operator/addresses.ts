/*
 * Serves the region lists and keeps each member's delivery addresses in member.addresses. Editing
 * resolves three region ids through findRegion and copies the result into the address, so later
 * reads need no lookup. Setup also gives the first two members sample addresses and registers the
 * page texts as pairs of Chinese and Korean.
 */
import { Refusal, type Area, type Call } from './core'
import { citiesOf, districtsOf, findRegion, provinces } from './regions'
import { newId, type Address, type Member } from './shop'

/** Regions and the members' delivery addresses. */
export const addresses: Area = ({ get, post, pack }, shop) => {
  get('/openapi/address/getAllProvince', () => ({ data: provinces }))
  get('/openapi/address/getAllCity', ({ fields }) => ({ data: citiesOf(Number(fields.province_id)) }))
  get('/openapi/address/getAllDistrict', ({ fields }) => ({
    data: districtsOf(Number(fields.province_id), Number(fields.city_id)),
  }))

  // Searches only the caller's own addresses. An undefined id falls back to fields.id, because a
  // default parameter also applies when undefined is passed explicitly. A value that isn't a
  // number becomes NaN and matches nothing.
  const find = ({ member, fields }: Call, id = fields.id) =>
    member.addresses.find((address) => address.id === Number(id))

  post('/openapi/address/getAll', ({ member }) => ({ data: member.addresses }))
  get('/openapi/address/addressDetail', (call) => ({ detail: find(call, call.fields.address_id) }))
  get('/openapi/address/getAddrById', (call) => {
    const address = find(call)
    return (
      address && {
        id: address.id,
        re_name: address.reName,
        re_phone: address.rePhone,
        province_name: address.provinceName,
        city_name: address.cityName,
        district_name: address.districtName,
        detail_addr: address.detailAddr,
        is_default: address.isDefault,
      }
    )
  })

  post('/openapi/address/edit', (call) => {
    const { fields, member } = call
    // All refusals come before the first change, so a rejected form leaves both the address and
    // the previous default as they were.
    const region = findRegion(Number(fields.provinceId), Number(fields.cityId), Number(fields.districtId))
    if (!region) throw new Refusal('所在地区有误，请重新选择')
    // An optional plus, then 7 to 20 digits, spaces or hyphens.
    if (!/^\+?[\d -]{7,20}$/.test(fields.phone ?? '')) throw new Refusal('请填写正确的联系电话')
    const known = fields.id ? find(call) : undefined
    if (fields.id && !known) throw new Refusal('该地址已被删除')
    const isDefault = fields.isDefault === '1' ? 1 : 0
    // Clears the old default first, so that at most one address of the member carries the mark
    // once the new values are written.
    if (isDefault) for (const address of member.addresses) address.isDefault = 0
    const { name = '', phone = '', detailAddr = '' } = fields
    const written = { reName: name, rePhone: phone, detailAddr, ...region, isDefault } as const
    // An existing address is changed in place and keeps its id and its position in the list; a new
    // one goes to the end.
    if (known) Object.assign(known, written)
    else member.addresses.push({ id: newId(), ...written })
  })

  get('/openapi/address/del', ({ member, fields }) => {
    // An id that isn't in the list removes nothing and raises no error.
    member.addresses = member.addresses.filter(({ id }) => id !== Number(fields.id))
  })

  // Setup needs at least two members in the shop already.
  const [lin, he] = shop.members as [Member, Member]
  const home = findRegion(30000, 30100, 30103)!
  lin.addresses.push(
    address('林晓梅', lin.phone, home, '文三路 478 号华星时代广场 B 座 1206 室', 1),
    address('林建国', '13905780412', findRegion(30000, 30400, 30402)!, '剑池街道中山东路 88 号'),
  )
  he.addresses.push(address('何山', he.phone, home, '龙井路 18 号', 1))

  pack('addressList', {
    moren: ['默认', '기본'],
    bianji: ['编辑', '편집'],
    tip: ['还没有收货地址', '등록된 배송지가 없습니다'],
    xinjian: ['新建收货地址', '새 배송지 추가'],
  })
  pack('addressDetail', {
    consignee: ['收货人', '받는 사람'],
    setConsigneename: ['请输入收货人姓名', '받는 사람 이름을 입력하세요'],
    namenotexceed: ['收货人姓名不能超过 20 个字', '이름은 20자를 넘을 수 없습니다'],
    contactway: ['联系方式', '연락처'],
    setLianxiway: ['请输入手机号码', '휴대폰 번호를 입력하세요'],
    setConsigneephone: ['请输入收货人联系方式', '받는 사람의 연락처를 입력하세요'],
    province: ['所在地区', '지역'],
    selectprovince: ['请选择所在地区', '지역을 선택하세요'],
    detailedAddress: ['详细地址', '상세 주소'],
    setdetailedAddress: ['请输入街道、小区、门牌号', '도로명, 건물, 호수를 입력하세요'],
    addresslengthnot: ['详细地址不能超过 100 个字', '상세 주소는 100자를 넘을 수 없습니다'],
    setasDefault: ['设为默认地址', '기본 배송지로 설정'],
    btn_primary: ['确定', '확인'],
    btn_default: ['取消', '취소'],
    del: ['删除地址', '배송지 삭제'],
    confirmdelAddress: ['确定删除这个地址吗？', '이 배송지를 삭제할까요?'],
    savedSuccess: ['保存成功', '저장되었습니다'],
    delSuccess: ['删除成功', '삭제되었습니다'],
  })
}

/**
 * Being a const, this exists only once the module has been evaluated, which is soon enough because
 * addresses uses it when called, not while loading.
 */
const address = (
  reName: string,
  rePhone: string,
  region: NonNullable<ReturnType<typeof findRegion>>,
  detailAddr: string,
  isDefault: 0 | 1 = 0,
): Address => ({ id: newId(), reName, rePhone, ...region, detailAddr, isDefault })
