import type { Area } from '../area.ts';
import { hotelStatus, seedStays, staySheetOf } from '../hotel/stays.ts';
import { registerProduct } from '../orders/products.ts';

const table = `
emp-lin-haiyue
260100844 Issued 1 4188 | 林知远 | 16 4 1 新加坡 滨海湾晨曦酒店 豪华城景房 Morninglight Hotel Marina Bay`;

registerProduct({
  bizType: 'IntHotel',
  seeds: () => seedStays('IntHotel', table),
  codeOf: hotelStatus,
  sheetOf: staySheetOf,
  payMinutes: 60,
  cancellable: ['UnPaid', 'InApproval'],
});

export const intHotelOrdersArea: Area = {};
