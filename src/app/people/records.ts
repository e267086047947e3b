export interface TravellerDoc {
  docType: string;
  docNo?: string;
  /** "YYYY-MM-DD"; empty or null if the document never expires. */
  expiredDate?: string | null;
  /** Country code of the issuing state, for passports. */
  issueCountry?: string;
}

/** The two forms of a person's name, as employees, travellers and passengers carry them. */
export interface PersonName {
  surnameCn?: string | null;
  givenNameCn?: string | null;
  surnameEn?: string | null;
  givenNameEn?: string | null;
}

export interface AeroplanCard {
  id?: string;
  airlineCode: string;
  cardNo: string;
}

/** An employee as the booking screens need it. */
export interface TravelEmployee extends PersonName {
  id: string;
  gender?: string;
  /** "YYYY-MM-DD" */
  birthday?: string;
  mobile?: string;
  email?: string;
  nationality?: string;
  passengerType?: string;
  departmentId?: string;
  departmentName?: string;
  employeeDocs?: TravellerDoc[];
  aeroplanCards?: AeroplanCard[];
  projectId?: string;
  projectName?: string;
  approvalId?: string;
  approvalNo?: string;
  inApprovalWhiteList?: boolean;
  wasGreenChannel?: boolean;
}

/** A row of the employee pickers. */
export interface EmployeeSimpleInfo extends PersonName {
  employeeId: string;
  departmentName?: string;
  birthday?: string;
}

export interface EmployeePageQuery {
  pageNumber: number;
  pageSize: number;
  /** Text that the name must contain. */
  name?: string;
}

export interface EmployeePage {
  totalElements?: number;
  content?: EmployeeSimpleInfo[] | null;
}

export interface AddEmployeeRequest extends PersonName {
  gender?: string;
  /** "YYYY-MM-DD" */
  birthday?: string;
  mobile?: string;
  nationality?: string;
  departmentId?: string;
  departmentName?: string;
  projectId?: string;
  projectName?: string;
  approvalId?: string;
  approvalNo?: string;
  /** From a form that asks for one document; `employeeDocs` has it, too. */
  docNo?: string;
  docType?: string;
  employeeDocs?: TravellerDoc[];
  aeroplanCards?: AeroplanCard[];
  /** From a form that asks for one card, in place of `aeroplanCards`. */
  aeroplanCard?: AeroplanCard;
  wasGreenChannel?: boolean;
}

export interface DepartmentNode {
  id: string;
  name: string;
  /** Absent for a department without a level below it. */
  nodes?: (DepartmentNode | null)[];
}

/** A project to which the organisation charges costs. */
export interface Project {
  id: string;
  name: string;
  code: string;
}

/** A person whom the user keeps on file for private trips. */
export interface FrequentTraveller extends PersonName {
  id?: string;
  nameCn?: string;
  birthday?: string;
  gender?: string;
  mobile?: string;
  email?: string;
  nationality?: string;
  docs?: TravellerDoc[];
  verifyIdentityBankCode?: string | null;
  /** Selection mark of a list row, never sent by the gateway. */
  checked?: boolean;
}

export interface TravellerSearch {
  pageNumber: number;
  pageSize: number;
  /** Text that the name must contain. */
  nameLike?: string;
}

export interface TravellerPage {
  content?: FrequentTraveller[];
  /** The number of this page, starting at 1. */
  page?: number;
  totalPage?: number;
}

/** An entry of the user's address book. */
export interface DeliveryAddress {
  /** Absent or empty until the gateway has saved the address. */
  id?: string | null;
  consignee: string;
  mobile: string;
  province: string;
  city: string;
  area: string;
  /** Street, building and door. */
  address: string;
  defaulted?: boolean | null;
}

export interface AddressSearch {
  pageNumber?: number;
  pageSize: number;
}

export interface AddressPage {
  content?: DeliveryAddress[];
}

/** The delivery address of a booking's vouchers, with the invoice title where the booking needs one. */
export type DeliveryRecord = Partial<DeliveryAddress> & { invoice?: unknown };
