/*
 * Seeds the staff of four organisations and answers the calls that search, read and add employees.
 * People come from two places: `employees`, who can sign in, and `colleagues`, which is seeded
 * here and grows with `add`. `staffOf` brings both into one shape and keeps one organisation, so
 * the search, the lookup and the duplicate check see the same people. The seeds are computed from
 * list positions, so reordering the names changes who has which id and documents.
 */
import type { LoginUser } from '../src/app/core/session/records.ts';
import type {
  AddEmployeeRequest,
  EmployeePageQuery,
  EmployeeSimpleInfo,
  TravelEmployee,
} from '../src/app/people/records.ts';
import { Refusal, pageOf, requireFields } from './area.ts';
import type { Area, Call } from './area.ts';
import { day } from './clock.ts';
import { departmentsOf } from './departments.ts';
import { nameOf, whyRefused } from './documents.ts';
import { identityNumber } from './identity-number.ts';
import { corporations } from './people.ts';
import { employeeOf, employees } from './session.ts';
import { newId, part } from './server-state.ts';
import type { ServerState } from './server-state.ts';

/**
 * Each pair becomes one colleague per organisation. The position also gives two digits of the
 * identity number, so there is room for at most 100 surnames.
 */
const surnames = `
  王 WANG 李 LI 张 ZHANG 刘 LIU 陈 CHEN 杨 YANG 黄 HUANG 赵 ZHAO 吴 WU 周 ZHOU 徐 XU 孙 SUN 马 MA 朱 ZHU 胡 HU
  郭 GUO 何 HE 高 GAO 罗 LUO 郑 ZHENG 梁 LIANG 谢 XIE 宋 SONG 唐 TANG 许 XU 韩 HAN 冯 FENG 邓 DENG 曹 CAO
  彭 PENG 曾 ZENG 肖 XIAO 田 TIAN 董 DONG 潘 PAN 袁 YUAN 蔡 CAI 蒋 JIANG 余 YU 于 YU 杜 DU 叶 YE 程 CHENG
  魏 WEI 苏 SU 吕 LYU 丁 DING 欧阳 OUYANG`;
/**
 * Names at even positions (from 0) are female and those at odd positions male, because
 * `seedColleagues` derives the gender from the same position. The number of names must stay even,
 * or the match breaks where the list wraps around.
 */
const givenNames = `
  婉清 WANQING 振宇 ZHENYU 雪莹 XUEYING 立军 LIJUN 晓彤 XIAOTONG 文博 WENBO 佩珊 PEISHAN 国栋 GUODONG
  静怡 JINGYI 志远 ZHIYUAN 若溪 RUOXI 建平 JIANPING 思敏 SIMIN 宏伟 HONGWEI 诗涵 SHIHAN 海涛 HAITAO
  丽娟 LIJUAN 俊峰 JUNFENG 雨薇 YUWEI 明哲 MINGZHE 美玲 MEILING 天佑 TIANYOU 秀兰 XIULAN 子轩 ZIXUAN
  欣然 XINRAN 永强 YONGQIANG 梦洁 MENGJIE 德华 DEHUA 晨曦 CHENXI 少杰 SHAOJIE 慧敏 HUIMIN 鹏飞 PENGFEI
  玉梅 YUMEI 一鸣 YIMING 淑芬 SHUFEN 泽宇 ZEYU 巧云 QIAOYUN 嘉豪 JIAHAO 芷若 ZHIRUO 学文 XUEWEN
  春燕 CHUNYAN 卫东 WEIDONG 可馨 KEXIN 浩宇 HAOYU 雅婷 YATING 正阳 ZHENGYANG 凤英 FENGYING 云帆 YUNFAN`;

const pairs = (text: string): [string, string][] => {
  const words = text.trim().split(/\s+/);
  // "王 WANG 李 LI" becomes [王, WANG] and [李, LI]: odd positions add nothing. Without `trim`, an
  // empty first word would shift every pair by one.
  return words.flatMap((word, index) => (index % 2 ? [] : [[word, words[index + 1]] as [string, string]]));
};

/**
 * The travel documents and frequent flyer cards of a colleague. `index` is the colleague's position in the
 * list. Every fifth colleague has a passport. Colleague 2 has one that expires soon, colleague 7 has a
 * frequent flyer card, and colleague 12 has a permit for 香港.
 */
function documentsAbroad(index: number): Pick<TravelEmployee, 'employeeDocs' | 'aeroplanCards'> {
  if (index % 5 !== 2) return { employeeDocs: [], aeroplanCards: [] };
  const docNo = `EH${3_018_274 + index * 7919}`;
  // The year counts from today, so that the passports don't run out as time passes. Colleague 7
  // gets this year + 3 + 7 % 6, which is four years ahead.
  const expiredDate = index === 2 ? day(100) : `${Number(day(0).slice(0, 4)) + 3 + (index % 6)}-08-21`;
  return {
    employeeDocs: [
      { docType: 'Passport', docNo, expiredDate, issueCountry: 'CN' },
      ...(index === 12 ? [{ docType: 'HKMAPassCard', docNo: 'C60274815', expiredDate: '2033-02-17' }] : []),
    ],
    aeroplanCards: index === 7 ? [{ id: 'card-1', airlineCode: 'MU', cardNo: '630018842716' }] : [],
  };
}

type Colleague = TravelEmployee & { corpId: string };

/** Creates 48 employees of an organisation. With another `shift` they get other names. */
function seedColleagues(corpId: string, shift: number): Colleague[] {
  const given = pairs(givenNames);
  const departments = departmentsOf(corpId);
  return pairs(surnames).map(([surnameCn, surnameEn], index) => {
    // With shift 3, index 0 gets name 3 (立军), and index 47 wraps around to 50 % 48 = 2 (雪莹). The
    // shift is also part of the mobile number, which has 11 digits only if the shift has one.
    const [givenNameCn, givenNameEn] = given[(index + shift) % given.length];
    const gender = (index + shift) % 2 ? 'Male' : 'Female';
    const two = (number: number) => String(number).padStart(2, '0');
    // Index 1 gives 1973-02-06. The day is at most 28, so the date exists in every month.
    const birthday = `${1966 + ((index * 7) % 36)}-${two((index % 12) + 1)}-${two(((index * 5) % 28) + 1)}`;
    // The 17th digit of a Chinese identity number is odd for men and even for women. Index 1 with
    // shift 0 is male and gives "011".
    const serial = two(index) + (gender === 'Male' ? 1 : 2);
    // These documents go after the identity card. The card must stay first, because the demo train
    // orders take a person's first document.
    const { employeeDocs = [], aeroplanCards } = documentsAbroad(index);
    const department = departments[(index * 5) % departments.length];
    return {
      id: `${corpId}-${index + 1}`,
      corpId,
      surnameCn,
      givenNameCn,
      surnameEn,
      givenNameEn,
      gender,
      birthday,
      mobile: `1350${shift}${100130 + index * 137}`,
      email: `${givenNameEn}.${surnameEn}@mail.example`.toLowerCase(),
      nationality: 'CN',
      departmentId: department.id,
      departmentName: department.name,
      employeeDocs: [
        {
          docType: 'IdCard',
          docNo: identityNumber(`320105${birthday.replaceAll('-', '')}${serial}`),
          expiredDate: null,
        },
        ...employeeDocs,
      ],
      aeroplanCards,
      inApprovalWhiteList: index % 16 === 0,
      wasGreenChannel: false,
    };
  });
}

/**
 * Has no Chinese name and no identity card, so code that reads colleagues must cope with both.
 */
const foreignColleague: Colleague = {
  id: 'corp-haiyue-guest',
  corpId: corporations.manufacturer.corpId,
  surnameEn: 'FITZGERALD',
  givenNameEn: 'CHRISTOPHER ALEXANDER',
  gender: 'Male',
  birthday: '1981-02-17',
  mobile: '13501880217',
  email: 'c.fitzgerald@haiyue.example',
  nationality: 'GB',
  departmentId: 'dept-overseas-europe',
  departmentName: '欧洲与中东区域客户拓展及售后技术支持组',
  employeeDocs: [{ docType: 'Passport', docNo: 'N60318274', expiredDate: '2030-05-11', issueCountry: 'GB' }],
  aeroplanCards: [],
  inApprovalWhiteList: false,
  wasGreenChannel: false,
};

/** Employees without an account. `employees` in session.ts has those who can sign in. */
const colleagues = part(() => [
  foreignColleague,
  ...seedColleagues(corporations.manufacturer.corpId, 0),
  ...seedColleagues(corporations.inspectors.corpId, 3),
  ...seedColleagues(corporations.financeBureau.corpId, 7),
  ...seedColleagues(corporations.auditOffice.corpId, 5),
]);

/**
 * The result shares the array of documents with the user, so a change to it would change the user
 * too. A missing booking configuration counts as no green channel.
 */
const travelRecordOf = (user: LoginUser): Colleague => ({
  id: user.id,
  corpId: user.corpId,
  surnameCn: user.surnameCn,
  givenNameCn: user.givenNameCn,
  surnameEn: user.surnameEn,
  givenNameEn: user.givenNameEn,
  gender: user.gender,
  birthday: user.birthday,
  mobile: user.mobile,
  email: user.email,
  nationality: user.nationality,
  departmentId: user.departmentId,
  departmentName: user.departmentName,
  employeeDocs: user.employeeDocs,
  aeroplanCards: [],
  inApprovalWhiteList: false,
  wasGreenChannel: !!user.employeeBookingConfig?.wasGreenChannel,
});

/**
 * Those who can sign in come first. They are converted again on each call, so that changes in
 * `employees` show at once.
 */
export const staffOf = (serverState: ServerState, corpId: string): Colleague[] =>
  [...[...employees(serverState).values()].map(travelRecordOf), ...colleagues(serverState)].filter(
    colleague => colleague.corpId === corpId,
  );

/**
 * The colleagues for whom the user may book: all, or without `canBookingForOthers` only those of the user's
 * department.
 */
function bookableFor(call: Call<object>): Colleague[] {
  const user = employeeOf(call);
  // The user is included even without a department. `!!departmentId` prevents two people who both
  // lack a department from counting as members of the same one.
  return staffOf(call.serverState, user.corpId).filter(
    ({ id, departmentId }) =>
      id === user.id ||
      user.employeeBookingConfig?.canBookingForOthers ||
      (!!departmentId && departmentId === user.departmentId),
  );
}

/**
 * An id from another organisation is refused like an unknown one. In the call for a list, one such
 * id refuses the whole list.
 */
function find(call: Call<object>, id: string | undefined): TravelEmployee {
  const colleague = staffOf(call.serverState, employeeOf(call).corpId).find(other => other.id === id);
  if (!colleague) throw new Refusal(1301, '该员工不存在或已离职');
  return colleague;
}

const refuse = (message: string): never => {
  throw new Refusal(1302, message);
};

function add(call: Call<AddEmployeeRequest>): string {
  const { serverState, body } = call;
  const { corpId, corpConfig, employeeBookingConfig } = employeeOf(call);
  const {
    surnameCn,
    givenNameCn,
    surnameEn,
    givenNameEn,
    gender,
    birthday,
    mobile,
    employeeDocs = [],
  } = body;
  requireFields(body, 'departmentId');
  // In a government organisation, users need no permission to add employees.
  if (corpConfig.corpType !== 'Government' && !employeeBookingConfig?.canCreateNewEmployee) {
    refuse('您没有新增员工的权限');
  }
  // One complete name is enough, Chinese or Latin. A Chinese surname with only a Latin given name
  // is refused.
  if (!(surnameCn && givenNameCn) && !(surnameEn?.trim() && givenNameEn?.trim())) refuse('请填写员工姓名');
  const department = departmentsOf(corpId).find(({ id }) => id === body.departmentId);
  // TypeScript doesn't see that a call of `refuse` ends the function, because the constant has no
  // type annotation of its own. The `return` makes `department` defined in the code below.
  if (!department) return refuse('所选部门不存在或已停用');
  if (mobile && !/^1\d{10}$/.test(mobile)) refuse('请输入正确的手机号');
  const reason = whyRefused(
    employeeDocs,
    staffOf(serverState, corpId),
    other => other.employeeDocs,
    name => `该证件号已属于员工${name}`,
  );
  if (reason) refuse(reason);
  const id = newId();
  // All checks come before this step, so a refused request stores nothing. The new employee
  // appears before the seeded colleagues, but after those who can sign in.
  colleagues(serverState).unshift({
    id,
    corpId,
    surnameCn,
    givenNameCn,
    surnameEn,
    givenNameEn,
    gender,
    birthday,
    mobile,
    nationality: body.nationality || 'CN',
    departmentId: department.id,
    departmentName: department.name,
    employeeDocs: structuredClone(employeeDocs),
    aeroplanCards: body.aeroplanCards ?? (body.aeroplanCard ? [{ id: newId(), ...body.aeroplanCard }] : []),
    inApprovalWhiteList: false,
    wasGreenChannel: false,
  });
  return id;
}

const rowOf = (colleague: Colleague): EmployeeSimpleInfo => ({
  employeeId: colleague.id,
  surnameCn: colleague.surnameCn,
  givenNameCn: colleague.givenNameCn,
  surnameEn: colleague.surnameEn,
  givenNameEn: colleague.givenNameEn,
  departmentName: colleague.departmentName,
  birthday: colleague.birthday,
});

export const staffArea: Area = {
  signedIn: {
    '/front/v1/employee/getEmployeeSimpleInfoPageWithBookingPermission': (call: Call<EmployeePageQuery>) => {
      const text = (call.body.name ?? '').trim().toUpperCase();
      // An empty search text matches everyone. Filtering comes before `pageOf`, so the pages
      // contain only matches.
      const found = bookableFor(call).filter(colleague => nameOf(colleague).toUpperCase().includes(text));
      return pageOf(found.map(rowOf), call.body);
    },
    '/front/v1/employee/getEmployeeForTravelInfo': call => find(call, call.query['employeeId']),
    '/front/v1/employee/getEmployeeListForTravelInfo': (call: Call<string[]>) =>
      call.body.map(id => find(call, id)),
    '/front/v1/employee/getFrequentEmployee': call => bookableFor(call).slice(0, 6),
    '/front/v1/employee/addEmployee': call => {
      const { gender, birthday } = call.body;
      // This check isn't in `add`, because the call for hotel guests uses `add` too.
      if (!gender || !/^\d{4}-\d{2}-\d{2}$/.test(birthday ?? '')) refuse('请填写出生日期和性别');
      return add(call);
    },
    // Adds a hotel guest: hotels need neither gender nor birthday.
    '/front/v1/employee/addEmployeeWithoutCheck': add,
  },
};
