import type { AddressSearch, DeliveryAddress } from '../src/app/people/records.ts';
import { Refusal, pageOf } from './area.ts';
import type { Area, Call } from './area.ts';
import { accountOf } from './session.ts';
import { newId, part } from './world.ts';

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

/** Each account has a book of its own; the first demo account starts with entries. */
const books = part(() => new Map<string, DeliveryAddress[]>([['13800138000', seed()]]));

function bookOf(call: Call<object>): DeliveryAddress[] {
  const { mobile } = accountOf(call);
  const known = books(call.world);
  if (!known.has(mobile)) known.set(mobile, []);
  return known.get(mobile)!;
}

const refuse = (message: string): never => {
  throw new Refusal(1202, message);
};

const find = (book: DeliveryAddress[], id: unknown): DeliveryAddress =>
  book.find(address => address.id === id) ?? refuse('该地址不存在或已被删除');

/** What of a request belongs to the address; the mark of the default is the book's affair. */
function check(body: DeliveryAddress): Omit<DeliveryAddress, 'id' | 'defaulted'> {
  const { consignee, mobile, province, city, area, address } = body;
  const texts = { consignee, mobile, province, city, area, address };
  if (Object.values(texts).some(text => typeof text !== 'string' || !text.trim())) refuse('请填写完整的地址');
  if (!/^1\d{10}$/.test(mobile)) refuse('请输入正确的手机号');
  if (consignee.length > 50 || address.length > 200) refuse('姓名或详细地址过长');
  return texts;
}

/** A book that is not empty has exactly one default. */
function markDefault(book: DeliveryAddress[], chosen = book.at(0)): void {
  for (const address of book) address.defaulted = address === chosen;
}

const path = '/front/v1/customer/address/';

export const addressArea: Area = {
  signedIn: {
    [`${path}search`]: (call: Call<AddressSearch>) => pageOf(bookOf(call), call.body),
    [`${path}create`]: (call: Call<DeliveryAddress>) => {
      const book = bookOf(call);
      const address: DeliveryAddress = { ...check(call.body), id: newId(), defaulted: false };
      book.unshift(address);
      if (call.body.defaulted || book.length === 1) markDefault(book, address);
      return '';
    },
    [`${path}update`]: (call: Call<DeliveryAddress>) => {
      const book = bookOf(call);
      const address = find(book, call.body.id);
      Object.assign(address, check(call.body));
      if (call.body.defaulted) markDefault(book, address);
      // Who no longer wants this one gets the next as the default.
      else if (address.defaulted) markDefault(book, book.find(other => other !== address) ?? address);
      return '';
    },
    [`${path}setDefaulted`]: call => {
      const book = bookOf(call);
      markDefault(book, find(book, call.query['addressId']));
      return '';
    },
    [`${path}delete`]: call => {
      const book = bookOf(call);
      const address = find(book, call.query['addressId']);
      book.splice(book.indexOf(address), 1);
      if (address.defaulted) markDefault(book);
      return '';
    },
  },
};
