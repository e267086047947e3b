/*
 * Checks how PassengerDocuments reacts to form changes and server answers, using a real passenger
 * form and stubbed services. TestBed supplies the stubs, and each instance is created in an
 * injection context because its constructor injects them. The stubbed observables emit
 * synchronously, so results can be read straight after a call; only the picker has to be awaited.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, of } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { PassengerDocHttpService } from '../../passenger-doc-http.service';
import { PassengerDocuments } from './passenger-documents';
import { newPassengerForm } from './passenger-form';

/**
 * Holds the services that PassengerDocuments injects. Those that a test doesn't stub by class name
 * become empty objects, so a call to one of their methods throws.
 */
const services = [
  ...[AlertService, CommonFlightSearchService, DictionaryService, LoadingService],
  ...[PassengerDocHttpService, PopWindowService, RouterService],
];

it('an empty list of allowed documents means the passport, and keeps the document in the form', async () => {
  // With an empty list from the server, checkAfter leaves the form alone, while selectDoc falls
  // back to the passport and so drops IdCard from the dictionary items.
  const getPassengerAvailableDocs = vi.fn(() => of({ availableDocTypes: [] }));
  // Stands for a picker closed without a choice, which leaves the form as it was.
  const show = vi.fn(async () => ({ data: undefined }));
  const known: Partial<Record<string, object>> = {
    [PassengerDocHttpService.name]: { getPassengerAvailableDocs },
    [DictionaryService.name]: { getDictItemsAsync: () => of([{ code: 'IdCard' }, { code: 'Passport' }]) },
    [LoadingService.name]: { cover: (_message: string, answer$: Observable<unknown>) => answer$ },
    [PopWindowService.name]: { show },
  };
  TestBed.configureTestingModule({
    providers: services.map(provide => ({ provide, useValue: known[provide.name] ?? {} })),
  });
  const form = newPassengerForm();
  form.patchValue({ docType: 'Passport', docNo: 'E1' });
  const documents = TestBed.runInInjectionContext(
    () => new PassengerDocuments(form, () => ({ routes: [] }), []),
  );
  documents.checkAfter(of('SG'));
  expect(getPassengerAvailableDocs).toHaveBeenCalledOnce();
  expect(form.getRawValue()).toMatchObject({ docType: 'Passport', docNo: 'E1' });
  await documents.selectDoc();
  expect(show).toHaveBeenCalledWith(
    expect.objectContaining({
      componentProps: expect.objectContaining({ keyValues: [{ key: 'Passport', value: 'Passport' }] }),
    }),
    false,
  );
});

it('the expiry date belongs to the passport number, and passports that expire too early are left out', () => {
  TestBed.configureTestingModule({ providers: services.map(provide => ({ provide, useValue: {} })) });
  // For departure on 2027-03-15, E3 ends 17 days later and is left out of the choices, while E2 is
  // valid for more than nine months and stays.
  const ends = { E1: '2031-05-06', E2: '2028-01-01', E3: '2027-04-01' };
  const stored = Object.entries(ends).map(([docNo, expiredDate]) => ({
    docType: 'Passport',
    docNo,
    expiredDate,
  }));
  const form = newPassengerForm();
  const documents = TestBed.runInInjectionContext(
    () => new PassengerDocuments(form, () => ({ departureDate: '2027-03-15', routes: [] }), stored),
  );
  form.patchValue({ docType: 'Passport', docNo: 'E1', docExpiredDate: ends.E1 });
  expect(documents.choices().map(({ docNo }) => docNo)).toEqual(['E1', 'E2']);

  const endAfter = (docNo: string) => {
    form.patchValue({ docNo });
    return form.getRawValue().docExpiredDate;
  };
  // Leaving a stored number clears the date that came with it, and returning to E1 brings its date
  // back.
  expect(['E2', 'E', 'E9', 'E1'].map(endAfter)).toEqual([ends.E2, '', '', ends.E1]);
  endAfter('E9');
  // This date belongs to no stored passport, so it counts as typed and survives the change from E9
  // to E99.
  form.patchValue({ docExpiredDate: '2033-01-01' });
  expect(endAfter('E99')).toBe('2033-01-01');
});
