import { TestBed } from '@angular/core/testing';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { PassengerDocHttpService } from '../../passenger-doc-http.service';
import { PassengerDocuments } from './passenger-documents';
import { newPassengerForm } from './passenger-form';

const services = [
  ...[AlertService, CommonFlightSearchService, DictionaryService, LoadingService],
  ...[PassengerDocHttpService, PopWindowService, RouterService],
];

it('the end of a passport goes with its number, and no passport that ends too early is offered', () => {
  TestBed.configureTestingModule({ providers: services.map(provide => ({ provide, useValue: {} })) });
  const ends = { E1: '2031-05-06', E2: '2028-01-01', E3: '2027-04-01' };
  const stored = Object.entries(ends).map(([docNo, expiredDate]) => ({
    docType: 'Passport',
    docNo,
    expiredDate,
  }));
  const form = newPassengerForm();
  const documents = TestBed.runInInjectionContext(
    () => new PassengerDocuments(form, () => ({ lastDay: '2027-03-15', routes: [] }), stored),
  );
  form.patchValue({ docType: 'Passport', docNo: 'E1', docExpiredDate: ends.E1 });
  expect(documents.choices().map(({ docNo }) => docNo)).toEqual(['E1', 'E2']);

  const endAfter = (docNo: string) => {
    form.patchValue({ docNo });
    return form.getRawValue().docExpiredDate;
  };
  expect(['E2', 'E', 'E9', 'E1'].map(endAfter)).toEqual([ends.E2, '', '', ends.E1]);
  endAfter('E9');
  form.patchValue({ docExpiredDate: '2033-01-01' });
  expect(endAfter('E99')).toBe('2033-01-01');
});
