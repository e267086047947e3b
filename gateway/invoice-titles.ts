/*
 * Serves the list of invoice titles that an account keeps. `keptEntries` provides the calls for
 * searching, creating, changing and deleting, and this code adds the seed entries, the validation
 * and the refusal messages.
 */
import type { InvoiceTitle } from '../src/app/invoice/records.ts';
import type { Area } from './area.ts';
import { keptEntries, refuseWith } from './kept-entries.ts';

const seed = (): InvoiceTitle[] => [
  {
    id: 'title-1',
    type: 'Corporation',
    title: '海岳精密制造（苏州）有限公司',
    registrationNo: '91320594MA1XQ7K28D',
    defaulted: true,
  },
  {
    id: 'title-2',
    type: 'NonEnterpriseEntity',
    title: '长三角生态绿色一体化发展示范区先进制造与工业互联网产业技术创新战略联盟秘书处（苏州工业园区）',
    registrationNo: '',
    defaulted: false,
  },
  { id: 'title-3', type: 'Personal', title: '林知远', registrationNo: '', defaulted: false },
];

const refuse = refuseWith(1203);
const kinds = ['Corporation', 'NonEnterpriseEntity', 'Personal'];

/**
 * Returns the fields to store, without id and default mark, which `keptEntries` manages. Each
 * refusal throws, so the later checks can rely on the earlier ones.
 */
function check(body: InvoiceTitle, others: readonly InvoiceTitle[]): Omit<InvoiceTitle, 'id' | 'defaulted'> {
  const { type, title, registrationNo = '' } = body;
  if (!kinds.includes(type)) refuse('请选择抬头类型');
  if (typeof title !== 'string' || !title.trim()) refuse('请填写发票抬头');
  if (title.length > 200) refuse('发票抬头过长');
  // A corporation must have a tax number. Another organisation may leave it empty, but a number it
  // does give must pass the same checks: 15, 18 or 20 characters, and not used by another
  // non-personal title.
  if (type !== 'Personal' && (registrationNo || type === 'Corporation')) {
    if (![15, 18, 20].includes(registrationNo.length)) refuseWith(2)('税号长度错误');
    if (others.some(other => other.type !== 'Personal' && other.registrationNo === registrationNo)) {
      refuseWith(1)('税号已存在');
    }
  }
  return { type, title, registrationNo };
}

export const invoiceTitleArea: Area = {
  signedIn: keptEntries<InvoiceTitle>({
    path: '/front/v1/customer/invoice/',
    idName: 'invoiceId',
    seeds: () => ({ lin: seed() }),
    check,
    missing: () => refuse('该发票抬头不存在或已被删除'),
  }),
};
