/*
 * Tests the sheet that lists the fees of an order, with one table for each leg. The fake services
 * give a name to one insurance code only, and the fake window controller hands out a shared
 * `dismiss` spy, which shows whether a tap closes the sheet.
 */
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { InsuranceHttpService } from '@app/shared/resources/insurance-http.service';
import { FeeDetailComponent, FeeDetailItem } from './fee-detail.component';

const dismiss = vi.fn();
/**
 * The ordinary fee of 0 must disappear, while the insurance that costs 0 must stay. Of the last
 * two rows, one is expected, with an empty name.
 */
const rows: FeeDetailItem[] = [
  { title: '票面价', fee: 12.5, count: 2 },
  { title: '系统使用费', fee: 0, count: 2 },
  { title: 'DELAY', fee: 0, count: 2, isInsurance: true },
  { title: 'GONE', fee: 20, count: 1, isInsurance: true },
  { title: '', fee: 20, count: 1, isInsurance: true },
];

async function open(details: FeeDetailItem[][], backdropDismiss = true): Promise<HTMLElement> {
  // An insurance gets its name in two steps: the code DELAY gives the type "Delay", and the
  // dictionary turns that into 延误险.
  const getByCode = (code: string) => of(code === 'DELAY' ? { type: 'Delay' } : null);
  const getDictValueAsync = () => of({ code: 'Delay', nameCn: '延误险' });
  TestBed.configureTestingModule({
    providers: [
      { provide: ModalController, useValue: { getTop: async () => ({ dismiss }) } },
      { provide: InsuranceHttpService, useValue: { getByCode } },
      { provide: DictionaryService, useValue: { getDictValueAsync } },
    ],
  });
  const fixture = TestBed.createComponent(FeeDetailComponent);
  fixture.componentRef.setInput('details', details);
  fixture.componentRef.setInput('backdropDismiss', backdropDismiss);
  await fixture.whenStable();
  return fixture.nativeElement;
}

const texts = (sheet: HTMLElement, selector: string) =>
  [...sheet.querySelectorAll(selector)].map(element => element.textContent?.trim());

it('lists all insurances, and only those fees that cost something', async () => {
  const sheet = await open([rows]);
  const cells = [...sheet.querySelectorAll('tbody tr')].map(row => texts(row as HTMLElement, 'td'));
  expect(cells).toEqual([
    ['票面价', '￥12.50', '×2'],
    ['延误险', '￥0', '×2'],
    ['', '￥20', '×1'],
  ]);
  expect(texts(sheet, 'caption')).toEqual([]);
});

it('names the legs of a round trip', async () => {
  expect(texts(await open([rows, rows]), 'caption')).toEqual(['去程', '返程']);
});

it.each([true, false])('a tap anywhere on the sheet closes it: %s', async anywhere => {
  const sheet = await open([rows], anywhere);
  // The spy is shared by all tests, so calls from an earlier run would spoil the counts.
  dismiss.mockClear();
  sheet.querySelector('td')!.click();
  // `getTop` is asynchronous, so `dismiss` is called only after the click has returned.
  await Promise.resolve();
  expect(dismiss).toHaveBeenCalledTimes(anywhere ? 1 : 0);
  sheet.querySelector('button')!.click();
  await Promise.resolve();
  // The button adds one call in both cases: from 1 to 2, or from 0 to 1.
  expect(dismiss).toHaveBeenCalledTimes(anywhere ? 2 : 1);
});
