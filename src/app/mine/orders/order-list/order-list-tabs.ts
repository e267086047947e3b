import type { OrderCategory } from '../records';

/** The tabs of the order list. Their values are also the URL fragments that open the list on a tab. */
export const OrderListTabs: readonly { title: string; value: OrderCategory | '' }[] = [
  { title: '全部', value: '' },
  { title: '待支付', value: 'UnPaid' },
  { title: '处理中', value: 'Processing' },
  { title: '待出行', value: 'ToTravel' },
  { title: '退款/取消', value: 'RefundOrCancel' },
];
