import type { FrequentTraveller, TravellerDoc, TravellerSearch } from '../src/app/people/records.ts';
import { Refusal, pageOf } from './area.ts';
import type { Area, Call } from './area.ts';
import { clock } from './clock.ts';
import { nameOf, whyRefused } from './documents.ts';
import { identityNumber } from './identity-number.ts';
import { accountOf } from './session.ts';
import { newId, part } from './server-state.ts';

const year = Number(clock().slice(0, 4));
const idCard = (docNo: string): TravellerDoc => ({ docType: 'IdCard', docNo, expiredDate: '' });

const person = (
  id: string,
  names: [surnameCn: string, givenNameCn: string, surnameEn: string, givenNameEn: string],
  gender: string,
  birthday: string,
  mobile: string,
  docs: TravellerDoc[],
  more: Partial<FrequentTraveller> = {},
): FrequentTraveller => ({
  id,
  surnameCn: names[0],
  givenNameCn: names[1],
  surnameEn: names[2],
  givenNameEn: names[3],
  gender,
  birthday,
  mobile,
  email: '',
  nationality: 'CN',
  docs,
  verifyIdentityBankCode: null,
  ...more,
});

/** Returns so many travellers that the user's list of travellers has a second page. */
function relatives(): FrequentTraveller[] {
  const rows = `
    陈 思涵 CHEN SIHAN Female 1991-02-03 13612340001
    黄 子墨 HUANG ZIMO Male 1987-11-19 13612340002
    赵 文静 ZHAO WENJING Female 1979-05-30 13612340003
    吴 浩然 WU HAORAN Male 1995-08-08 13612340004
    徐 丽华 XU LIHUA Female 1968-12-01
    马 俊杰 MA JUNJIE Male 1990-03-17 13612340006
    胡 雅琴 HU YAQIN Female 1983-10-22 13612340007
    郭 志强 GUO ZHIQIANG Male 1976-01-14 13612340008
    何 雨桐 HE YUTONG Female 2001-07-07 13612340009
    高 建国 GAO JIANGUO Male 1959-10-01
    罗 梦瑶 LUO MENGYAO Female 1998-04-25 13612340011
    梁 家辉 LIANG JIAHUI Male 1985-09-09 13612340012
    宋 佳音 SONG JIAYIN Female 1993-06-18 13612340013`;
  return rows
    .trim()
    .split('\n')
    .map((row, index) => {
      const [surname, given, surnameEn, givenEn, gender, birthday, mobile = ''] = row.trim().split(' ');
      const serial = 10 * (index + 1) + (gender === 'Male' ? 1 : 2);
      const digits = `320106${birthday.replaceAll('-', '')}${String(serial).padStart(3, '0')}`;
      const names = [surname, given, surnameEn, givenEn] as [string, string, string, string];
      return person(`traveller-${index + 6}`, names, gender, birthday, mobile, [
        idCard(identityNumber(digits)),
      ]);
    });
}

const seed = (): FrequentTraveller[] => [
  person('traveller-1', ['孙', '晓岚', 'SUN', 'XIAOLAN'], 'Female', '1990-06-15', '13912345678', [
    idCard(identityNumber('32010619900615272')),
    { docType: 'Passport', docNo: 'EB4718203', expiredDate: '2032-03-11', issueCountry: 'CN' },
  ]),
  person('traveller-2', ['曾', '国平', 'ZENG', 'GUOPING'], 'Male', '1962-09-02', '13812345670', [
    idCard(identityNumber('44010619620902151')),
  ]),
  person('traveller-3', ['欧阳', '思远', 'OUYANG', 'SIYUAN'], 'Male', '2016-04-21', '', [
    idCard(identityNumber('32010620160421153')),
  ]),
  person(
    'traveller-4',
    ['', '', 'MONTGOMERY', 'ALEXANDRA CHARLOTTE'],
    'Female',
    '1986-12-05',
    '',
    [{ docType: 'Passport', docNo: 'N50382917', expiredDate: '2029-08-30', issueCountry: 'GB' }],
    { nationality: 'GB', email: 'alexandra.montgomery@northfield-partners.example' },
  ),
  person('traveller-5', ['沈', '阿姨', 'SHEN', 'AYI'], 'Female', '1957-02-11', '13712345671', []),
  ...relatives(),
];

/** Travellers with different ages and documents: one for each case that bookings treat differently. */
const family = (): FrequentTraveller[] => [
  person(
    'traveller-21',
    ['顾', '清扬', 'GU', 'QINGYANG'],
    'Female',
    '1987-11-03',
    '13600136000',
    [idCard(identityNumber('32010619871103262'))],
    { verifyIdentityBankCode: '628288' },
  ),
  person('traveller-22', ['顾', '伯安', 'GU', 'BOAN'], 'Male', '1958-03-08', '13612341111', [
    idCard(identityNumber('32010619580308131')),
  ]),
  person('traveller-23', ['陆', '小舟', 'LU', 'XIAOZHOU'], 'Male', `${year - 7}-02-14`, '', [
    idCard(identityNumber(`320106${year - 7}0214113`)),
  ]),
  person('traveller-24', ['陆', '小满', 'LU', 'XIAOMAN'], 'Female', `${year - 1}-06-01`, '', [
    { docType: 'BirthCertificate', docNo: 'T320518420', expiredDate: '' },
  ]),
  person(
    'traveller-25',
    ['', '', 'LINDQVIST', 'ASTRID'],
    'Female',
    '1990-10-19',
    '',
    [{ docType: 'Passport', docNo: 'AA4820193', expiredDate: '2031-05-30', issueCountry: 'SE' }],
    { nationality: 'SE' },
  ),
];

/** A 16-year-old, who flies as an adult. Trains can only be booked for passengers who are 18 or older. */
const student = person(
  'traveller-26',
  ['孙', '一诺', 'SUN', 'YINUO'],
  'Male',
  `${year - 16}-01-09`,
  '13612342222',
  [idCard(identityNumber(`320106${year - 16}0109113`))],
);

/**
 * A traveller from 香港, who uses the home return permit for domestic trips and the passport for international
 * ones.
 */
const fromHongKong = person(
  'traveller-27',
  ['陈', '大文', 'CHAN', 'TAIMAN'],
  'Male',
  '1985-06-15',
  '13612343333',
  [
    { docType: 'Passport', docNo: 'K12345678', expiredDate: `${year + 6}-01-20`, issueCountry: 'HK' },
    { docType: 'HomeReturnCard', docNo: 'H08765432', expiredDate: `${year + 4}-05-06` },
  ],
  { nationality: 'HK' },
);

/** The stored travellers of each account, by account id. Two demo accounts start with some. */
const lists = part(
  () =>
    new Map<string, FrequentTraveller[]>([
      ['lin', [...seed(), ...family(), student, fromHongKong]],
      ['gu', family()],
    ]),
);

/** The travellers that the user has stored for private trips. */
export function travellersOf(call: Call<object>): FrequentTraveller[] {
  const { id } = accountOf(call);
  const known = lists(call.serverState);
  if (!known.has(id)) known.set(id, []);
  return known.get(id)!;
}

const refuse = (message: string): never => {
  throw new Refusal(1201, message);
};

function indexOf(travellers: FrequentTraveller[], id: string | undefined): number {
  const index = travellers.findIndex(traveller => traveller.id === id);
  return index < 0 ? refuse('该旅客不存在或已被删除') : index;
}

function check(traveller: FrequentTraveller, others: FrequentTraveller[]): void {
  const { surnameCn, surnameEn, givenNameEn, mobile, docs = [] } = traveller;
  if (!surnameCn && !(surnameEn && givenNameEn)) refuse('请填写旅客姓名');
  if ([surnameEn, givenNameEn].some(name => name && !/^[A-Za-z ]{1,50}$/.test(name))) {
    refuse('英文姓名只能包含字母和空格');
  }
  if (mobile && !/^1\d{10}$/.test(mobile)) refuse('请输入正确的手机号');
  const reason = whyRefused(
    docs,
    others,
    other => other.docs,
    name => `该证件号已用于${name}`,
  );
  if (reason) refuse(reason);
}

/** The traveller as the gateway stores it, without fields that only the app's form uses. */
const kept = (id: string, { nameCn: _name, checked: _mark, ...traveller }: FrequentTraveller) => ({
  ...structuredClone(traveller),
  id,
});

export const travellerArea: Area = {
  signedIn: {
    '/front/v1/customer/frequent-traveller/search': (call: Call<TravellerSearch>) => {
      const text = (call.body.nameLike ?? '').toUpperCase();
      return pageOf(
        travellersOf(call).filter(traveller => nameOf(traveller).toUpperCase().includes(text)),
        call.body,
      );
    },
    '/front/v1/customer/frequent-traveller/get': call => {
      const travellers = travellersOf(call);
      return travellers[indexOf(travellers, call.query['id'])];
    },
    '/front/v1/customer/frequent-traveller/create': (call: Call<FrequentTraveller>) => {
      const travellers = travellersOf(call);
      check(call.body, travellers);
      const id = newId();
      travellers.unshift(kept(id, call.body));
      return id;
    },
    '/front/v1/customer/frequent-traveller/update': (call: Call<FrequentTraveller>) => {
      const travellers = travellersOf(call);
      const index = indexOf(travellers, call.body.id);
      check(
        call.body,
        travellers.filter((_, other) => other !== index),
      );
      travellers[index] = kept(call.body.id!, call.body);
    },
    '/front/v1/customer/frequent-traveller/delete': call => {
      const travellers = travellersOf(call);
      travellers.splice(indexOf(travellers, call.query['travellerId']), 1);
      return '';
    },
  },
};
