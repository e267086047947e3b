/*
 * Runs two separate flows, each started by a subject whose `switchMap` drops outdated work. Text
 * goes from `handleInput` through `keywords` and `search` into `budgets`; entering the page goes
 * through `entries` and `loadUnits` into `corpUnit` and `relativeUnits`. Errors from the requests
 * are caught in the inner streams, so the two subscriptions made in the constructor last until the
 * page is destroyed. `select` ends the visit: it stores the unit, then goes back.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import {
  catchError,
  combineLatest,
  EMPTY,
  map,
  Observable,
  of,
  startWith,
  Subject,
  switchMap,
  timer,
} from 'rxjs';
import { SELECTED_BUDGET_KEY } from '@app/core/constants/cache-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BudgetUnitHttpService } from '@app/shared/resources/budget-unit-http.service';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';
import { CorporationHttpService } from '@app/shared/resources/corporation-http.service';
import type { BudgetUnitRecord } from '@app/shared/resources/records';
import { TitleBarComponent } from '../title-bar/title-bar.component';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { failureOf } from '../error-status/failure';
import { GrowingRowsComponent } from '../growing-rows/growing-rows.component';
import { OrvoSearchBarComponent } from '../orvo-search-bar/orvo-search-bar.component';

/**
 * The annotation gives the signals that start with this value the full type of `failureOf`. A bare
 * literal would narrow them to an object with just `identity`.
 */
const loading: ReturnType<typeof failureOf> = { identity: 'loading' };

/** The page on which the user selects the paying unit for a government traveller's flight. */
@Component({
  selector: 'app-budget-list',
  imports: [
    ErrorStatusComponent,
    GrowingRowsComponent,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './budget-list.component.html',
  styles: `
    ion-list {
      margin: 0 var(--mvr-gap) var(--mvr-gap);
      padding: 0;
      border-radius: var(--mvr-radius);
    }
    ion-list:first-child {
      margin-top: var(--mvr-gap);
    }
    ion-item:last-child {
      --inner-border-width: 0;
    }
    h2 {
      margin: 0;
      padding: 12px 16px 8px;
      color: var(--mvr-text-2);
      font-size: 13px;
      font-weight: 400;
    }
  `,
})
export class BudgetListComponent {
  private readonly httpService = inject(BudgetUnitHttpService);
  private readonly budgetUnitResourceService = inject(BudgetUnitResourceService);
  private readonly corporationHttpService = inject(CorporationHttpService);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly keywords = new Subject<string>();
  private readonly entries = new Subject<void>();

  readonly filterKey = signal('');
  readonly budgets = signal<readonly BudgetUnitRecord[]>([]);
  /** The message shown while there are no search results: loading, nothing found, or an error. */
  readonly errorStatus = signal(loading);
  /**
   * Null while the unit is loading, and also if the corporation has no paying unit of its own.
   */
  readonly corpUnit = signal<BudgetUnitRecord | null>(null);
  /**
   * Undefined until the first load has delivered, so "not loaded yet" differs from an empty list.
   */
  readonly relativeUnits = signal<readonly BudgetUnitRecord[] | undefined>(undefined);
  /** The message shown while there are no paying units to choose from: loading, or an error. */
  protected readonly unitsStatus = signal(loading);
  protected readonly hits = computed(() => this.budgets().map(unit => ({ id: unit.code, unit })));
  readonly hasData = computed(() => this.budgets().length > 0);

  constructor() {
    // A new keyword cancels the wait or the request of the one before. If the user types 财 and 200
    // ms later 财政, one request is sent, 500 ms after the first input.
    this.keywords
      .pipe(
        switchMap(keyword => timer(300).pipe(switchMap(() => this.search(keyword)))),
        takeUntilDestroyed(),
      )
      .subscribe(budgets => {
        this.budgets.set(budgets);
        // After an error `search` emits nothing, so this message appears only for a successful
        // answer without hits and can't overwrite an error message.
        if (!budgets.length) this.errorStatus.set({ identity: 'budgetList' });
      });
    this.entries
      .pipe(
        switchMap(() => this.loadUnits()),
        takeUntilDestroyed(),
      )
      .subscribe(([own, related]) => {
        // Can run more than once per visit: first with null as the own unit, then again when its
        // name has loaded.
        this.corpUnit.set(own);
        this.relativeUnits.set(related);
      });
  }

  /**
   * Loads the units on every entry. Those from an earlier visit stay in their signals until new
   * ones arrive; only the message is reset.
   */
  ionViewWillEnter(): void {
    this.unitsStatus.set(loading);
    this.entries.next();
  }

  /**
   * Removes the old hits before the delay starts, so that units for the previous keyword aren't
   * offered under the new one. Undefined becomes an empty keyword, which is searched for like any
   * other.
   */
  handleInput(text: string | undefined): void {
    this.filterKey.set(text ?? '');
    this.budgets.set([]);
    this.errorStatus.set(loading);
    this.keywords.next(this.filterKey());
  }

  select(unit: BudgetUnitRecord): void {
    // Going back before `complete` could leave the page before the unit is stored. If storing
    // fails, the user stays here.
    this.pageData.set(SELECTED_BUDGET_KEY, unit).subscribe({ complete: () => void this.router.back() });
  }

  /**
   * Emits the paying units that match the keyword. After an error it emits nothing and shows a message: an
   * error that reached `keywords` would end all later searches.
   */
  private search(keyword: string): Observable<BudgetUnitRecord[]> {
    return this.httpService.findBudgetsByKeyword({ param: keyword }).pipe(
      map(budgets => budgets ?? []),
      catchError(error => {
        this.errorStatus.set(failureOf(error));
        return EMPTY;
      }),
    );
  }

  /**
   * Emits once both sources have delivered, and again whenever one of them changes. An error from
   * either ends this load and shows a message; the next `ionViewWillEnter` starts a new one.
   */
  private loadUnits(): Observable<[BudgetUnitRecord | null, BudgetUnitRecord[]]> {
    const related = this.budgetUnitResourceService.relativeBudgets$.pipe(map(units => units ?? []));
    return combineLatest([this.loadOwnUnit(), related]).pipe(
      catchError(error => {
        this.unitsStatus.set(failureOf(error));
        return EMPTY;
      }),
    );
  }

  /**
   * Emits a single null if the corporation has no unit code. With code 1 it emits null first, then
   * `{ name: '市财政局', code: '1' }` when the name arrives.
   */
  private loadOwnUnit(): Observable<BudgetUnitRecord | null> {
    return this.corporationHttpService.getCorpBaseInfo().pipe(
      switchMap(info => {
        const code = info?.budgetUnitCode;
        if (!code) return of(null);
        // Emit null until the name of this paying unit has loaded. Otherwise `combineLatest` in `loadUnits`
        // would also hold back the other paying units.
        return this.budgetUnitResourceService.getBudgetCnName(code).pipe(
          map(name => ({ name, code })),
          startWith(null),
        );
      }),
    );
  }
}
