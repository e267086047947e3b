/*
 * Builds the organisations, employees and sign-in accounts that the gateway starts with. An
 * account lists employee ids as its roles, and each employee record carries a copy of its
 * organisation's data, so one person can act for several organisations. These links are plain
 * strings that no type checks: roles must match employee ids, and the policies in policy.ts and
 * the histories in points.ts are looked up by `corpId` and employee id. The seeds are functions
 * that return new objects on each call, so changes to one set of records don't reach the next.
 */
import type { CorpConfig, LoginUser } from '../src/app/core/session/records.ts';
import { identityNumber } from './identity-number.ts';
import type { Account } from './session.ts';

/**
 * Comma-separated because `bizTypes` is a string, whereas `creditBizTypes` is an array. `Car` is
 * left out, and an organisation that offers it appends it, as the manufacturer does.
 */
const allProducts = 'Flight,IntHotel,Train,Hotel,Insurance,Pickup,CommonOrder,IntFlight';

/**
 * Also the template for `designStudio` and `inspectors`, which spread this `corpConfig` and
 * replace a few fields. A change to the products or the credit settings here therefore changes
 * three organisations. `satisfies` checks the object against `CorpConfig` but keeps the narrower
 * types of its values.
 */
const manufacturer = {
  corpId: 'corp-haiyue',
  corpName: '海岳精密制造（苏州）有限公司',
  corpShortName: '海岳精密',
  corpConfig: {
    nameCn: '海岳精密制造（苏州）有限公司',
    businessUnit: 'TMC',
    corpType: 'Corporation',
    bizTypes: `${allProducts},Car`,
    corpPayMode: 'CorpCredit',
    creditBizTypes: ['Flight', 'Hotel', 'Train', 'IntFlight', 'IntHotel'],
    hasContractHotel: true,
  } satisfies CorpConfig,
};
/**
 * With `corpPayMode` set to `Personally`, `isCreditOpen` is false for every product, whatever the
 * employee's own setting says. So even business trips are placed with personal payment.
 */
const financeBureau = {
  corpId: 'corp-linjiang',
  corpName: '临江市财政局',
  corpShortName: '临江财政',
  corpConfig: {
    nameCn: '临江市财政局',
    businessUnit: 'GP',
    corpType: 'Government',
    bizTypes: 'Flight,Hotel,Train,Insurance,CommonOrder',
    corpPayMode: 'Personally',
    creditBizTypes: [],
  } satisfies CorpConfig,
};
/** A government unit that pays for its employees' flights. The other one, 临江市财政局, doesn't. */
const auditOffice = {
  corpId: 'corp-audit',
  corpName: '临江市审计局',
  corpShortName: '临江审计',
  corpConfig: {
    nameCn: '临江市审计局',
    businessUnit: 'GP',
    corpType: 'Government',
    bizTypes: 'Flight,Hotel,IntHotel,Train,Insurance,CommonOrder',
    corpPayMode: 'CorpCredit',
    creditBizTypes: ['Flight'],
  } satisfies CorpConfig,
};
/** A company without travel approvals (see policy.ts). Orders that break its policy need an authorisation. */
const designStudio = {
  corpId: 'corp-lanqi',
  corpName: '澜启工业设计（杭州）有限公司',
  corpShortName: '澜启设计',
  corpConfig: {
    ...manufacturer.corpConfig,
    nameCn: '澜启工业设计（杭州）有限公司',
    hasContractHotel: false,
  },
};
/**
 * A company with strict rules (see policy.ts): each booking needs a travel approval, a project and a cost
 * centre, and orders that break the travel policy are refused.
 */
const inspectors = {
  corpId: 'corp-hengzhun',
  corpName: '衡准检测认证（上海）有限公司',
  corpShortName: '衡准检测',
  corpConfig: { ...manufacturer.corpConfig, nameCn: '衡准检测认证（上海）有限公司' },
};
/**
 * This `corpId` has no entry in policy.ts, and neither has that of `civilServants`. `policyOf`
 * then falls back to a policy without limits or approvals. Adding an entry under one of these ids
 * would put its members under travel rules.
 */
const members = {
  corpId: 'corp-members',
  corpName: '澄岚个人会员',
  corpShortName: '个人会员',
  corpConfig: {
    nameCn: '澄岚个人会员',
    businessUnit: 'TMC',
    corpType: 'SK',
    bizTypes: allProducts,
    corpPayMode: 'Personally',
    creditBizTypes: [],
  } satisfies CorpConfig,
};
/**
 * Unlike `members`, this group isn't offered flights abroad, hotels abroad or pickups.
 */
const civilServants = {
  corpId: 'corp-civil-servants',
  corpName: '公务员个人会员',
  corpShortName: '公务员会员',
  corpConfig: {
    nameCn: '公务员个人会员',
    businessUnit: 'GP',
    corpType: 'GovernmentSK',
    bizTypes: 'Flight,Hotel,Train,Insurance,CommonOrder',
    corpPayMode: 'Personally',
    creditBizTypes: [],
  } satisfies CorpConfig,
};
/**
 * These are the objects themselves, not copies. Code that wants to change a field should clone the
 * organisation first, or employees seeded later would get the change as well.
 */
export const corporations = {
  manufacturer,
  financeBureau,
  auditOffice,
  designStudio,
  inspectors,
  members,
  civilServants,
};

/** The rank of employees who may book domestic flights, but no hotels, no trains and no flights abroad. */
export const domesticFlightsOnly = 'DomesticFlights';
/** The rank of employees who may book everything except hotels abroad. */
export const noHotelsAbroad = 'NoHotelsAbroad';

/**
 * The personal data shared by four employee records of the same person, one for each organisation
 * he belongs to. In an identity number, characters 7 to 14 are the birthday and the 17th is odd
 * for men and even for women, so change `birthday`, `gender` and the number together.
 */
const lin = {
  surnameCn: '林',
  givenNameCn: '知远',
  surnameEn: 'LIN',
  givenNameEn: 'ZHIYUAN',
  gender: 'Male',
  birthday: '1989-04-12',
  nationality: 'CN',
  mobile: '13800138000',
  employeeDocs: [
    { docType: 'IdCard', docNo: '320106198904122719', expiredDate: null },
    { docType: 'Passport', docNo: 'E83920416', expiredDate: '2031-08-19', issueCountry: 'CN' },
  ],
  confirmed: true,
};

/**
 * `creditEnabled: true` only leaves the decision to the organisation. `isCreditOpen` still
 * requires that the organisation pays on credit and lists the product.
 */
const canBookForOthers = {
  wasGreenChannel: false,
  canBookingForOthers: true,
  canAddEmployee: true,
  canCreateNewEmployee: true,
  creditEnabled: true,
};
/**
 * `creditEnabled: false` overrules the organisation: an employee of the manufacturer with these
 * settings pays for a flight personally, although the organisation has credit for flights. Records
 * that should use the organisation's credit set the field to true after the spread.
 */
const booksForSelf = {
  wasGreenChannel: false,
  canBookingForOthers: false,
  canAddEmployee: false,
  canCreateNewEmployee: false,
  creditEnabled: false,
};

/**
 * The organisation constants are shared by several employees, so `structuredClone` gives each
 * record its own `corpConfig` and documents. A plain spread would copy only the top level, and a
 * change to one employee's nested data would show up in colleagues' records. The clone comes first
 * so that the fields written below it win. The booking settings are flat, so a spread is enough to
 * copy them. Each id must also appear among the roles in `seedAccounts`, or no seeded account can
 * act as that employee.
 */
export const seedEmployees = (): LoginUser[] => [
  {
    ...structuredClone({ ...lin, ...manufacturer }),
    id: 'emp-lin-haiyue',
    customerId: 'cus-lin-haiyue',
    code: 'HY02417',
    email: 'zhiyuan.lin@haiyue.example',
    rank: 'Normal',
    departmentId: 'dept-sales-east',
    departmentName: '华东销售中心',
    employeeBookingConfig: { ...canBookForOthers },
  },
  {
    ...structuredClone({ ...lin, ...financeBureau }),
    id: 'emp-lin-linjiang',
    customerId: 'cus-lin-linjiang',
    code: 'LJ0086',
    email: 'linzhiyuan@linjiang.example',
    rank: noHotelsAbroad,
    departmentId: 'dept-budget',
    departmentName: '预算科',
    employeeBookingConfig: { ...canBookForOthers, creditEnabled: false },
  },
  {
    ...structuredClone({ ...lin, ...members }),
    id: 'emp-lin-member',
    customerId: 'cus-lin-member',
    code: 'SK301824',
    email: 'lin.zhiyuan@mail.example',
    rank: 'Normal',
    employeeBookingConfig: { ...booksForSelf },
  },
  {
    ...structuredClone({ ...lin, ...civilServants }),
    id: 'emp-lin-civil',
    customerId: 'cus-lin-civil',
    code: 'GSK10562',
    email: 'lin.zhiyuan@mail.example',
    rank: 'Normal',
    // This civil servant may also book for family members.
    employeeBookingConfig: { ...booksForSelf, canBookingForOthers: true },
  },
  {
    ...structuredClone(manufacturer),
    id: 'emp-zhou-haiyue',
    customerId: 'cus-zhou-haiyue',
    code: 'HY03158',
    surnameCn: '周',
    givenNameCn: '予安',
    surnameEn: 'ZHOU',
    givenNameEn: 'YUAN',
    gender: 'Female',
    birthday: '1993-07-26',
    nationality: 'CN',
    mobile: '13700137000',
    email: 'yuan.zhou@haiyue.example',
    rank: 'Normal',
    departmentId: 'dept-quality',
    departmentName: '质量管理部',
    employeeDocs: [{ docType: 'IdCard', docNo: '330105199307263628', expiredDate: null }],
    confirmed: true,
    employeeBookingConfig: { ...booksForSelf, creditEnabled: true },
  },
  {
    ...structuredClone(auditOffice),
    id: 'emp-gu-audit',
    customerId: 'cus-gu-audit',
    code: 'SJ0031',
    surnameCn: '顾',
    givenNameCn: '清扬',
    surnameEn: 'GU',
    givenNameEn: 'QINGYANG',
    gender: 'Female',
    birthday: '1987-11-03',
    nationality: 'CN',
    mobile: '13600136000',
    email: 'qingyang.gu@linjiang.example',
    rank: 'Normal',
    departmentId: 'dept-divisions',
    departmentName: '业务科室',
    employeeDocs: [{ docType: 'IdCard', docNo: identityNumber('32010619871103262'), expiredDate: null }],
    confirmed: true,
    employeeBookingConfig: { ...canBookForOthers },
  },
  // This employee's data comes from the DingTalk directory. Inside DingTalk, the app asks her to confirm it.
  {
    ...structuredClone(manufacturer),
    id: 'emp-xu-haiyue',
    customerId: 'cus-xu-haiyue',
    code: 'HY03306',
    surnameCn: '许',
    givenNameCn: '念',
    surnameEn: 'XU',
    givenNameEn: 'NIAN',
    gender: 'Female',
    birthday: '1991-05-18',
    nationality: 'CN',
    mobile: '13500135000',
    email: 'nian.xu@haiyue.example',
    rank: 'Normal',
    departmentId: 'dept-marketing',
    departmentName: '营销中心',
    employeeDocs: [{ docType: 'IdCard', docNo: '440106199105183824', expiredDate: null }],
    externalName: '许念（市场）',
    confirmed: false,
    employeeBookingConfig: { ...booksForSelf },
  },
  {
    ...structuredClone(manufacturer),
    id: 'emp-he-haiyue',
    customerId: 'cus-he-haiyue',
    code: 'HY00002',
    surnameCn: '何',
    givenNameCn: '景行',
    surnameEn: 'HE',
    givenNameEn: 'JINGXING',
    gender: 'Male',
    birthday: '1971-03-09',
    nationality: 'CN',
    mobile: '13300133000',
    email: 'jingxing.he@haiyue.example',
    rank: 'Normal',
    departmentId: 'dept-office',
    departmentName: '总经理办公室',
    employeeDocs: [{ docType: 'IdCard', docNo: identityNumber('32050419710309151'), expiredDate: null }],
    confirmed: true,
    employeeBookingConfig: { ...canBookForOthers, wasGreenChannel: true },
  },
  {
    ...structuredClone(designStudio),
    id: 'emp-ye-lanqi',
    customerId: 'cus-ye-lanqi',
    code: 'LQ0017',
    surnameCn: '叶',
    givenNameCn: '知秋',
    surnameEn: 'YE',
    givenNameEn: 'ZHIQIU',
    gender: 'Female',
    birthday: '1996-09-23',
    nationality: 'CN',
    mobile: '13200132000',
    email: 'zhiqiu.ye@lanqi.example',
    rank: domesticFlightsOnly,
    departmentId: 'dept-design',
    departmentName: '设计部',
    employeeDocs: [{ docType: 'IdCard', docNo: identityNumber('33010619960923242'), expiredDate: null }],
    confirmed: true,
    employeeBookingConfig: { ...booksForSelf, creditEnabled: true },
  },
  {
    ...structuredClone(inspectors),
    id: 'emp-lu-hengzhun',
    customerId: 'cus-lu-hengzhun',
    code: 'HZ0142',
    surnameCn: '陆',
    givenNameCn: '明远',
    surnameEn: 'LU',
    givenNameEn: 'MINGYUAN',
    gender: 'Male',
    birthday: '1984-02-28',
    nationality: 'CN',
    mobile: '13100131000',
    email: 'mingyuan.lu@hengzhun.example',
    rank: 'Normal',
    departmentId: 'dept-laboratory',
    departmentName: '计量实验室',
    employeeDocs: [
      { docType: 'IdCard', docNo: identityNumber('31010619840228151'), expiredDate: null },
      { docType: 'Passport', docNo: 'EJ5501736', expiredDate: '2032-11-02', issueCountry: 'CN' },
    ],
    confirmed: true,
    employeeBookingConfig: { ...canBookForOthers, canCreateNewEmployee: false },
  },
  // Employees can't decide about their own travel approvals and authorisations, and some organisations have
  // only one other employee who can sign in. So 沈 has an identity in every organisation, and decides there
  // about her colleagues' requests.
  ...[designStudio, manufacturer, financeBureau, auditOffice, inspectors].map((organisation): LoginUser => {
    // For example, `corp-lanqi` gives `lanqi` and thus the employee id `emp-shen-lanqi`.
    // `seedAccounts` builds the same ids from its own list of names, so an organisation added to
    // this array must be added there too.
    const name = organisation.corpId.replace('corp-', '');
    // True for the finance bureau and the audit office. The other three have the type
    // `Corporation`, two of them through the manufacturer's spread settings.
    const isAuthority = organisation.corpConfig.corpType === 'Government';
    // Personal data, code and booking settings are the same in all five records. Only the
    // organisation, the ids, the email address and the department differ.
    return {
      ...structuredClone(organisation),
      id: `emp-shen-${name}`,
      customerId: `cus-shen-${name}`,
      code: 'SP0001',
      surnameCn: '沈',
      givenNameCn: '嘉禾',
      surnameEn: 'SHEN',
      givenNameEn: 'JIAHE',
      gender: 'Female',
      birthday: '1979-06-15',
      nationality: 'CN',
      mobile: '13400134000',
      email: `jiahe.shen@${name}.example`,
      rank: 'Normal',
      departmentId: isAuthority ? 'dept-bureau-office' : 'dept-office',
      departmentName: isAuthority ? '办公室' : '总经理办公室',
      employeeDocs: [{ docType: 'IdCard', docNo: identityNumber('32050219790615262'), expiredDate: null }],
      confirmed: true,
      employeeBookingConfig: { ...booksForSelf },
    };
  }),
];

/**
 * The first role becomes the current one, so the order of the arguments decides which identity is
 * active at the start. The fallback covers an account without roles.
 */
const account = (id: string, mobile: string, ...roles: string[]): Account => ({
  id,
  mobile,
  password: 'Travel2024',
  roles,
  currentRole: roles[0] ?? '',
  failedPasswords: 0,
});

/**
 * The mobile number repeats the one in the employee records, so change both together. The first
 * account starts as the manufacturer's employee and the last one as the design studio's. The
 * second account has no roles and thus no employee record, which gives the app a user who belongs
 * to no organisation.
 */
export const seedAccounts = (): Account[] => [
  account('lin', '13800138000', 'emp-lin-haiyue', 'emp-lin-linjiang', 'emp-lin-member', 'emp-lin-civil'),
  account('tang', '13900139000'),
  account('zhou', '13700137000', 'emp-zhou-haiyue'),
  account('gu', '13600136000', 'emp-gu-audit'),
  account('xu', '13500135000', 'emp-xu-haiyue'),
  account('he', '13300133000', 'emp-he-haiyue'),
  account('ye', '13200132000', 'emp-ye-lanqi'),
  account('lu', '13100131000', 'emp-lu-hengzhun'),
  account(
    'shen',
    '13400134000',
    ...['lanqi', 'haiyue', 'linjiang', 'audit', 'hengzhun'].map(name => `emp-shen-${name}`),
  ),
];
