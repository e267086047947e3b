/*
 * Keeps the delivery addresses of a user, with three demo addresses to start with. `keptEntries`
 * makes the request handlers from the path, the name of the id, the seeds and the two refusals
 * given here; this code adds what is special to addresses, which is the check of their fields.
 */
import type { DeliveryAddress } from '../src/app/people/records.ts';
import type { Area } from './area.ts';
import { keptEntries, refuseWith } from './kept-entries.ts';

/**
 * A function and not a constant, so each call builds new objects and a change to one list can't
 * reach another.
 */
const seed = (): DeliveryAddress[] => [
  {
    id: 'address-1',
    consignee: '林海月',
    mobile: '13800138000',
    province: '江苏省',
    city: '南京市',
    area: '建邺区',
    address: '江东中路 215 号凤凰文化广场 B 座 1806',
    defaulted: false,
  },
  {
    id: 'address-2',
    consignee: '周敏（财务部）',
    mobile: '13951881234',
    province: '上海市',
    city: '市辖区',
    area: '浦东新区',
    address: '世纪大道 1600 号 12 层前台',
    defaulted: true,
  },
  {
    id: 'address-3',
    consignee: '阿依古丽·买买提江',
    mobile: '13709912345',
    province: '新疆维吾尔自治区',
    city: '克孜勒苏柯尔克孜自治州',
    area: '阿克陶县',
    address: '团结路与人民路交叉口向东 200 米供销社家属院 3 号楼 2 单元 501 室，请放门卫处并电话联系',
    defaulted: false,
  },
];

const refuse = refuseWith(1202);

/**
 * Returns just the six text fields, so an `id` or `defaulted` in the body doesn't pass through
 * this check. A text of blanks counts as missing. The test for text comes first, because the later
 * ones read `length`.
 */
function check(body: DeliveryAddress): Omit<DeliveryAddress, 'id' | 'defaulted'> {
  const { consignee, mobile, province, city, area, address } = body;
  const texts = { consignee, mobile, province, city, area, address };
  if (Object.values(texts).some(text => typeof text !== 'string' || !text.trim())) refuse('请填写完整的地址');
  if (!/^1\d{10}$/.test(mobile)) refuse('请输入正确的手机号');
  if (consignee.length > 50 || address.length > 200) refuse('姓名或详细地址过长');
  return texts;
}

export const addressArea: Area = {
  signedIn: keptEntries<DeliveryAddress>({
    path: '/front/v1/customer/address/',
    idName: 'addressId',
    seeds: () => ({ lin: seed() }),
    check,
    missing: () => refuse('该地址不存在或已被删除'),
  }),
};
