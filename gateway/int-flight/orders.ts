import type { Area } from '../area.ts';
import { flightStatus } from '../flight/product.ts';
import { registerProduct } from '../orders/products.ts';
import { legOf, seedOrders, ticketsOf } from '../orders/seeds.ts';

/**
 * Amount | travellers | day from today, cities, times, airline, number, airport, terminal; " + " leads to the
 * next leg.
 */
const table = `
emp-lin-haiyue
260100843 Issued 1 2390 | 林知远 | 16 上海 新加坡 16:40 22:10 新加坡航空 SQ833 浦东国际机场 T2
260100845 Issued 1 2515 | 林知远 | 20 新加坡 上海 23:50 29:15 新加坡航空 SQ830 樟宜机场 T3`;

const seeds = () =>
  seedOrders('IntFlight', table, {}, ([amount, people, text]) => {
    const names = people.split(' ');
    const routes = text.split(' + ').map(route => {
      const { leg, means } = legOf(route);
      const [airlineName, flightNo, departureAirportName, departureTerminal] = means;
      return { ...leg, airlineName, flightNo, departureAirportName, departureTerminal };
    });
    return {
      amount: Number(amount),
      units: ticketsOf(names, routes.length),
      summary: { flight: { routes, travellers: names.map(travellerName => ({ travellerName })) } },
      product: undefined,
    };
  });

registerProduct({ bizType: 'IntFlight', seeds, codeOf: flightStatus });

export const intFlightOrdersArea: Area = {};
