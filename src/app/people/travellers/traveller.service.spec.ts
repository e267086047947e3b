/*
 * Checks whether `createUnlessSaved` creates or updates a traveller when an earlier request got no
 * response. A case sets the documents sent then and those on file now, and a fake HTTP service
 * records which writing call follows.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FrequentTravellerHttpService } from './frequent-traveller-http.service';
import { TravellerService } from './traveller.service';

const right = { docType: 'IdCard', docNo: '320106199006152726' };
const wrong = { docType: 'IdCard', docNo: '110101199003070046' };
const passport = { docType: 'Passport', docNo: 'EB4718203' };

// In the third case, the number matches, but two documents are on file and one was sent. Since 2
// <= 1 is false, the traveller isn't updated and the passport is kept.
it.each([
  ['its traveller is on file', 'update', [right], [right]],
  ['its traveller is on file, and the user has corrected the number', 'update', [wrong], [wrong]],
  ['its document belongs to a traveller with another one', 'create', [right], [right, passport]],
  ['the corrected number belongs to another traveller', 'create', [wrong], [right]],
])('after a request without a response, if %s, the next one is "%s"', (_case, expected, sent, onFile) => {
  const calls: string[] = [];
  const http = {
    search: () => of({ content: [{ id: 'a', docs: onFile }], totalPage: 1 }),
    create: () => of(calls.push('create')),
    update: () => of(calls.push('update')),
  };
  TestBed.configureTestingModule({ providers: [{ provide: FrequentTravellerHttpService, useValue: http }] });
  // The form now holds `right`, while `sent` is what the unanswered attempt contained.
  TestBed.inject(TravellerService)
    .createUnlessSaved({ docs: [right] }, [{ docs: sent }])
    .subscribe();
  // Comparing the whole list also fails the test if both calls were made, or neither.
  expect(calls).toEqual([expected]);
});
