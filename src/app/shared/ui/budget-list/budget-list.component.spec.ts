/*
 * Tests the paying-unit page through its public methods and signals, with stubs for the services
 * it injects. Fake timers let `search` skip the typing delay. The tests share `calls`, which
 * records storing and going back, and `stored`, which decides when storing ends; both are reset
 * before each test.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AppError, ErrorCode, ErrorType } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { BudgetUnitHttpService } from '@app/shared/resources/budget-unit-http.service';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';
import { CorporationHttpService } from '@app/shared/resources/corporation-http.service';
import { BudgetListComponent } from './budget-list.component';

const unit = { code: '1', name: '市财政局' };
const findBudgetsByKeyword = vi.fn();
/**
 * One list for both kinds of call, so a test can check their order.
 */
const calls: unknown[] = [];

function create() {
  TestBed.configureTestingModule({
    providers: [
      { provide: BudgetUnitHttpService, useValue: { findBudgetsByKeyword } },
      {
        provide: BudgetUnitResourceService,
        useValue: {
          // Answers at once, so the unit with its name has already replaced the initial null when
          // `ionViewWillEnter` returns.
          getBudgetCnName: () => of('市财政局'),
          relativeBudgets$: of([{ code: '2', name: '市教育局' }]),
        },
      },
      {
        provide: CorporationHttpService,
        useValue: { getCorpBaseInfo: () => of({ budgetUnitCode: '1' }) },
      },
      { provide: CommonInfoService, useValue: { getServiceNumber: () => of('') } },
      {
        provide: PageDataService,
        useValue: { set: (...args: unknown[]) => (calls.push(args), stored) },
      },
      { provide: RouterService, useValue: { back: () => calls.push('back') } },
    ],
  });
  return TestBed.createComponent(BudgetListComponent);
}
/**
 * The stub for `PageDataService` reads this variable only when `set` is called, so it returns the
 * subject of the current test.
 */
let stored: Subject<void>;

beforeEach(() => {
  vi.useFakeTimers();
  stored = new Subject();
  calls.length = 0;
});
afterEach(() => vi.useRealTimers());

function search(page: BudgetListComponent, keyword: string): void {
  page.handleInput(keyword);
  // Matches the `timer(300)` in the component. With a shorter step, no request would be sent yet.
  vi.advanceTimersByTime(300);
}

it('still searches after a failed search', () => {
  const page = create().componentInstance;
  findBudgetsByKeyword.mockReturnValueOnce(
    throwError(() => new AppError(ErrorType.http, ErrorCode.offline, '')),
  );
  search(page, '财');
  expect(page.errorStatus()).toEqual({ identity: 'network' });

  // This search gets an answer only if the error before it didn't end the `keywords` stream. The
  // empty result must also replace the network message.
  findBudgetsByKeyword.mockReturnValueOnce(of([]));
  search(page, '财政');
  expect(page.errorStatus()).toEqual({ identity: 'budgetList' });

  findBudgetsByKeyword.mockReturnValueOnce(of([unit]));
  search(page, '市财政');
  expect(page.budgets()).toEqual([unit]);
});

it('drops the late response to an older keyword', () => {
  const page = create().componentInstance;
  const older = new Subject<unknown>();
  findBudgetsByKeyword.mockReturnValueOnce(older).mockReturnValueOnce(of([unit]));
  search(page, '教育');
  search(page, '财政');
  // The second search has made `switchMap` unsubscribe from `older`, so this value must not
  // replace the newer result.
  older.next([{ code: '2', name: '市教育局' }]);
  expect(page.budgets()).toEqual([unit]);
});

it('draws only the first of thousands of paying units', async () => {
  // This observer does nothing and reports no intersection, so no more rows can be drawn in
  // response to one.
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe(): void {}
      disconnect(): void {}
    },
  );
  const fixture = create();
  const units = Array.from({ length: 3000 }, (_, index) => ({ code: `${index}`, name: `第${index}中学` }));
  findBudgetsByKeyword.mockReturnValueOnce(of(units));
  search(fixture.componentInstance, '中学');
  fixture.detectChanges();
  expect(fixture.nativeElement.querySelectorAll('ion-item').length).toBeLessThan(100);
  expect(fixture.nativeElement.textContent).toContain('第0中学');
});

it('returns to the page before once the chosen unit is stored', () => {
  const page = create().componentInstance;
  page.ionViewWillEnter();
  expect(page.corpUnit()).toEqual(unit);
  expect(page.relativeUnits()).toEqual([{ code: '2', name: '市教育局' }]);

  page.select(unit);
  // `stored` is still open here, so 'back' must not be in the list yet.
  expect(calls).toEqual([['selected_budget_key', unit]]);
  // Completes without a value, because `select` waits for completion and not for an emission.
  stored.complete();
  expect(calls.at(-1)).toBe('back');
});
