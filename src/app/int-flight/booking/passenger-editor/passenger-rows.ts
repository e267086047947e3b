import { dayFromToday } from '@app/shared/format/dates/day-text';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import type { CommonFlightPassengerConfig } from '../../booking-records';
import type { PassengerFields } from './passenger-form';

/**
 * A row of the passenger editor: a text field, unless `day` (date picker) or `choose` (opens a page) is set.
 */
export interface PassengerRow {
  field: Exclude<keyof PassengerFields, 'hasCard'>;
  label: string;
  placeholder: string;
  maxlength?: number;
  type?: 'tel';
  printed?: 'name' | 'number' | 'approval';
  /** Limits of the date picker. `start` is the day that it shows first. */
  day?: { start: string; min?: string; max: string };
  choose?: () => void;
  /**
   * Values that the form gets when the user taps the row's clear button, such as `{ approvalNo: '' }`. If
   * this is missing, the row has no clear button.
   */
  cleared?: Partial<PassengerFields>;
  /** Name of the dictionary that has the texts for the field's codes. */
  dict?: string;
}

type Choice = 'department' | 'nation' | 'doc' | 'gender' | 'approval' | 'project';

/**
 * Returns the rows of the passenger editor. Each inner array is one group of rows on the page. Each function
 * in `choices` opens the page on which the user chooses the value of a row.
 */
export function passengerRows(
  needsDepartment: boolean,
  { approvalEnabled, inputApprovalNoEnabled, projectEnabled }: CommonFlightPassengerConfig,
  choices: Record<Choice, () => void>,
): PassengerRow[][] {
  // The date picker for the expiry date first shows a day in 5 years: most documents are valid for years.
  const expiry = { start: dayFromToday(0, 5), max: '2148-12-31' };
  const birthday = { start: '1990-01-01', min: '1900-01-01', max: chineseToday() };
  const { department, nation, doc, gender, approval, project } = choices;
  const approvalNo = { field: 'approvalNo', label: '审批单号' } as const;
  const approvalRow: PassengerRow = inputApprovalNoEnabled
    ? { ...approvalNo, placeholder: '请填写审批单号', maxlength: 50, printed: 'approval' }
    : { ...approvalNo, placeholder: '请选择审批单', choose: approval, cleared: { approvalNo: '' } };
  const groups: (PassengerRow | false | undefined)[][] = [
    [
      {
        field: 'surnameEn',
        label: '姓(拼音)',
        placeholder: 'Surname，如LIN',
        maxlength: 50,
        printed: 'name',
      },
      {
        field: 'givenNameEn',
        label: '名(拼音)',
        placeholder: 'Given Name，如ZHIYUAN',
        maxlength: 50,
        printed: 'name',
      },
      {
        field: 'mobile',
        label: '手机号码',
        placeholder: '请输入11位手机号码',
        maxlength: 11,
        type: 'tel',
      },
      needsDepartment && {
        field: 'belongedDeptName',
        label: '所属部门',
        placeholder: '请选择部门',
        choose: department,
      },
    ],
    [
      { field: 'countryCode', label: '国籍', placeholder: '请选择国籍', choose: nation, dict: 'Country' },
      { field: 'docType', label: '证件类型', placeholder: '请选择证件类型', choose: doc, dict: 'DocType' },
      { field: 'docNo', label: '证件号码', placeholder: '请输入证件号', maxlength: 30, printed: 'number' },
      { field: 'docExpiredDate', label: '证件有效期', placeholder: '请选择证件有效期', day: expiry },
      { field: 'birthday', label: '出生日期', placeholder: '请选择出生日期', day: birthday },
      { field: 'gender', label: '性别', placeholder: '请选择性别', choose: gender, dict: 'Gender' },
    ],
    [
      approvalEnabled && approvalRow,
      projectEnabled && {
        field: 'projectName',
        label: '关联项目',
        placeholder: '请选择关联项目',
        choose: project,
        cleared: { projectId: '', projectName: '' },
      },
    ],
  ];
  return groups.map(rows => rows.filter(row => !!row)).filter(rows => rows.length);
}
