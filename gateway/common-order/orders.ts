import type { Area } from '../area.ts';
import { registerProduct } from '../orders/products.ts';
import { at, seedOrders, ticketsOf } from '../orders/seeds.ts';
import { codedBy } from '../orders/stages.ts';

/** Amount | travellers | day from today, times, city, name of the service. */
const table = `
emp-lin-haiyue
260100842 Issued:ReturnApply 1 268 | 林知远 | 15 22:10 23:30 上海 浦东国际机场接机（商务七座）
260100518 Cancelled 12 198 | 林知远 | 5 22:40 23:50 重庆 江北国际机场接机（经济五座）`;

const seeds = () =>
  seedOrders('CommonOrder', table, {}, ([amount, people, text]) => {
    const names = people.split(' ');
    const [start, from, to, cityName, productName] = text.split(' ');
    const times = { departureDate: at(start, from), arrivalDate: at(start, to) };
    const travellers = names.map(travellerName => ({ travellerName }));
    return {
      amount: Number(amount),
      units: ticketsOf(names, 1),
      summary: { commonOrder: { productName, cityName, ...times, travellers } },
      product: undefined,
    };
  });

registerProduct({
  bizType: 'CommonOrder',
  seeds,
  codeOf: codedBy({
    Booking: 'Submitted',
    Occupying: 'Submitted',
    Verifying: 'Submitted',
    UnPaid: 'Submitted',
    InApproval: 'Processing',
    Issuing: 'Processing',
    Issued: 'Finished',
    mixed: 'Finished',
    Failed: 'Cancelled',
    Cancelled: 'Cancelled',
  }),
});

export const commonOrderOrdersArea: Area = {};
