/** Response to a sign-in, stored unchanged. */
export interface AccountLoginResult {
  /** Empty after a link login. */
  accountToken: string;
  /** Token of the identity in which the user works. Empty only if the account has no identity yet. */
  employeeToken: string;
  openId?: string;
}

export interface AccountBasicInfo {
  /** The mobile number that the account signs in with. */
  mobile?: string;
}

export interface UserToken {
  token: string;
  expiration: unknown;
}

export interface EmployeeBookingConfig {
  wasGreenChannel?: boolean;
  canBookingForOthers?: boolean;
  canAddEmployee?: boolean;
  canCreateNewEmployee?: boolean;
  creditEnabled?: boolean;
}

export interface CorpConfig {
  nameCn?: string;
  businessUnit?: string;
  /** A `CorpType` value. */
  corpType: string;
  /** Products open to the organisation, joined by ",". */
  bizTypes?: string;
  /** A `PayMode` value. */
  corpPayMode?: string;
  creditBizTypes?: string[];
  /** True if the organisation has agreed special prices with hotels. */
  hasContractHotel?: boolean;
}

export interface EmployeeDoc {
  docType: string;
  docNo: string;
  expiredDate?: string | null;
  issueCountry?: string;
}

/** The signed-in employee, as the gateway returns it. */
export interface LoginUser {
  id: string;
  customerId?: string;
  code?: string;
  surnameCn?: string;
  givenNameCn?: string;
  surnameEn?: string;
  givenNameEn?: string;
  gender?: string;
  birthday?: string;
  nationality?: string;
  mobile?: string;
  email?: string;
  /** Code of the employee's rank. */
  rank?: string;
  employeeDocs?: EmployeeDoc[];
  departmentId?: string;
  departmentName?: string;
  corpId: string;
  corpName?: string;
  corpShortName?: string;
  corpConfig: CorpConfig;
  employeeBookingConfig?: EmployeeBookingConfig;
  /** Phone number of the customer service for this employee. */
  serviceNumber?: string;
  /** The name in the DingTalk directory, and whether the employee has confirmed it. */
  externalName?: string;
  confirmed?: boolean;
  /** Set by the app after a link login. The app then doesn't know the account's other identities. */
  isTokenLogin?: boolean;
}
