import type { Order } from '../orders/orders.ts';
import { legOf, seedOrders, ticketsOf } from '../orders/seeds.ts';
import type { OrderSheet } from '../orders/stages.ts';

/** Amount | passengers | day from today, cities, times, stations. */
const table = `
emp-lin-haiyue
260100733 Issued 3 553 | 林知远 | 4 北京 上海 15:00 19:34 北京南 上海虹桥
260100840 Issued 1 139 | 林知远 | 13 苏州 南京 09:02 10:11 苏州北 南京南
260100841 Issued:ChangeApply 1 139 | 林知远 | 13 南京 苏州 18:40 19:46 南京南 苏州北
260100904 Issued 0 74.5 | 林知远 | 28 深圳 广州 17:25 18:01 深圳北 广州南
260100488 Issued:Returned 20 553 | 林知远 | -12 上海 北京 07:00 11:29 上海虹桥 北京南
emp-lin-linjiang
260200118 Issued 2 219 | 林知远 顾清扬 | 3 杭州 南京 08:15 09:36 杭州东 南京南
260200130 UnPaid 0 117.5 | 林知远 | 4 南京 杭州 16:30 17:52 南京南 杭州东
emp-zhou-haiyue
260500221 InApproval 0 1162 | 周予安 | 11 上海 成都 18:09 30:05 上海虹桥 成都东`;

const sheets: Record<string, OrderSheet> = {
  260500221: { id: '50221', auditorId: 'emp-lin-haiyue', status: 'WaitAuthorize' },
};

export const seedTrainOrders = (): Order<undefined>[] =>
  seedOrders('Train', table, sheets, ([amount, people, text]) => {
    const names = people.split(' ');
    const { leg, means } = legOf(text);
    const [departureStationName, arrivalStationName] = means;
    const routes = [{ ...leg, departureStationName, arrivalStationName }];
    return {
      amount: Number(amount),
      units: ticketsOf(names, 1),
      summary: { train: { routes, travellers: names.map(travellerName => ({ travellerName })) } },
      product: undefined,
    };
  });
