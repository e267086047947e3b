import type { TravelType } from '@app/core/constants';

/** Notices about the changes when the user switches a hotel booking to a business trip or a private trip. */
export const travelTypeNotices: Readonly<Record<TravelType, readonly string[]>> = {
  OnBusiness: [
    '入住人为企业员工，不会加入我的常用旅客；已选入住人可能会被清空',
    '支付方式以企业设置为准',
    '企业授信支付的订单，统一向企业开具发票',
    '可能收取系统使用费，订单总价会略有变化',
    '请留意企业的差旅标准',
  ],
  OnPrivate: [
    '入住人为我的常用旅客，不可选择企业员工；已选入住人可能会被清空',
    '由个人支付房费',
    '如需报销，请填写发票信息',
  ],
};
