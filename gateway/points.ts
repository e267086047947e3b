import type { PointsAccountDetail } from '../src/app/mine/point/points-http.service.ts';
import type { Area } from './area.ts';
import { employeeOf } from './session.ts';
import { part } from './world.ts';

/** What each employee can spend; the others have not earned any yet. */
const balances = part(
  () =>
    new Map([
      ['emp-lin-haiyue', 2860],
      ['emp-lin-linjiang', 540],
      ['emp-lin-member', 1275],
    ]),
);

export const pointsArea: Area = {
  signedIn: {
    '/front/v1/points/getPointsAccountDetail': (call): PointsAccountDetail => ({
      pointsAmount: balances(call.world).get(employeeOf(call).id) ?? 0,
    }),
  },
};
