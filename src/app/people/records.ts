export interface TravellerDoc {
  docType: string;
  docNo?: string;
  /** "YYYY-MM-DD"; empty or null if the document never expires. */
  expiredDate?: string | null;
  /** The code of the country that issued the passport. */
  issueCountry?: string;
}

/** A person's Chinese and English name. */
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

/** An employee with the data that a booking needs. */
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

/** An employee as shown in lists of colleagues. */
export interface EmployeeSimpleInfo extends PersonName {
  employeeId: string;
  departmentName?: string;
  birthday?: string;
}

export interface EmployeePageQuery {
  pageNumber: number;
  pageSize: number;
  /** Finds only employees whose name contains this text. */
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
  /** Some forms send the document twice: as `docNo` and `docType`, and in `employeeDocs`. */
  docNo?: string;
  docType?: string;
  employeeDocs?: TravellerDoc[];
  aeroplanCards?: AeroplanCard[];
  /** The frequent-flyer card. Forms with fields for a single card send this instead of `aeroplanCards`. */
  aeroplanCard?: AeroplanCard;
  wasGreenChannel?: boolean;
}

export interface DepartmentNode {
  id: string;
  name: string;
  /** The departments below this one. Absent if there are none. */
  nodes?: (DepartmentNode | null)[];
}

/** A project of the organisation. The costs of a trip can be charged to it. */
export interface Project {
  id: string;
  name: string;
  code: string;
}

/** A traveller whom the user has saved for private trips. */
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
  /** Whether the traveller is selected in a list. The gateway never sends this field. */
  checked?: boolean;
}

export interface TravellerSearch {
  pageNumber: number;
  pageSize: number;
  /** Finds only travellers whose name contains this text. */
  nameLike?: string;
}

export interface TravellerPage {
  content?: FrequentTraveller[];
  /** The page number, starting at 1. */
  page?: number;
  totalPage?: number;
}

export interface DeliveryAddress {
  /** Absent or empty for an address that isn't saved yet. */
  id?: string | null;
  consignee: string;
  mobile: string;
  province: string;
  city: string;
  area: string;
  /** Street, building and flat number. */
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

/** Where a booking's reimbursement vouchers are sent. Some bookings also need the invoice title. */
export type DeliveryRecord = Partial<DeliveryAddress> & { invoice?: unknown };
