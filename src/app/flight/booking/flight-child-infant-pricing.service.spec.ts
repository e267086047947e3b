/*
 * Checks, with a stubbed HTTP client, that a child fare is returned only if the airline sells one,
 * and that the failure otherwise names the passenger type.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { FlightChildInfantPricingService } from './flight-child-infant-pricing.service';

const trip = { flightsId: 'S', flightId: 'F', bunkId: 'B' };

it.each([
  ['is sold at the child fare', { bunkPrice: 800, factBunkPrice: 400 }, true],
  ['is not sold without a child fare', null, false],
  ['is not sold with a child fare of 0', { bunkPrice: 0, factBunkPrice: 0 }, false],
])('a ticket for a child %s', async (_case, childPrice, isSold) => {
  // Gives the same answer to each request, whatever its address.
  const http = { post: () => of({ childPrice }) };
  TestBed.configureTestingModule({ providers: [{ provide: ApiHttpClient, useValue: http }] });
  const fares = firstValueFrom(
    TestBed.inject(FlightChildInfantPricingService).getChildAndInfantPrice([trip], 'Child'),
  );
  // One trip gives a list of one fare. With a `factBunkPrice` of 0 or no fare at all, the whole
  // request is rejected.
  if (isSold) expect(await fares).toEqual({ type: 'Child', list: [childPrice] });
  else
    await expect(fares).rejects.toMatchObject({
      type: 'Child',
      error: { message: '该航班不支持儿童价预订' },
    });
});
