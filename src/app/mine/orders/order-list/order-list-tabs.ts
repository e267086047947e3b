import type { OrderCategory } from '../records';

/** The categories of the order centre. The values are also the fragments that open the list on one of them. */
export const OrderListTabs: readonly { title: string; value: OrderCategory | '' }[] = [
  { title: '全部', value: '' },
  { title: '待支付', value: 'UnPaid' },
  { title: '处理中', value: 'Processing' },
  { title: '待出行', value: 'ToTravel' },
  { title: '退款/取消', value: 'RefundOrCancel' },
];
