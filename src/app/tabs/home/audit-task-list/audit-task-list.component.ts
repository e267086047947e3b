import {
  Component,
  WritableSignal,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import {
  EMPTY,
  Observable,
  catchError,
  defaultIfEmpty,
  defer,
  forkJoin,
  map,
  merge,
  of,
  startWith,
  switchMap,
  tap,
} from 'rxjs';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import { ApprovalHttpService } from '@app/approval/approval-http.service';
import { AuthorizationAuditionService } from '@app/approval/authorization-audition.service';
import { AuthorizeHttpService } from '@app/approval/authorize-http.service';
import type { ApprovalSheet, AuthorizeSheet, SheetPage } from '@app/approval/records';
import type { RequestDecisionService } from '@app/approval/request-decision.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { ActiveSlideDirective } from '../active-slide.directive';
import { AuditTaskApprovalItemComponent } from './audit-task-approval-item.component';
import { AuditTaskAuthorizeItemComponent } from './audit-task-authorize-item.component';

/** Cards on the home page with the travel approvals and authorisations that the user has to decide. */
@Component({
  selector: 'app-audit-task-list',
  imports: [
    ActiveSlideDirective,
    AuditTaskApprovalItemComponent,
    AuditTaskAuthorizeItemComponent,
    MovingRowsDirective,
  ],
  templateUrl: './audit-task-list.component.html',
  styleUrl: './audit-task-list.component.scss',
})
export class AuditTaskListComponent {
  private readonly audition = inject(ApprovalAuditionService);
  private readonly approvals = inject(ApprovalHttpService);
  private readonly authorizations = inject(AuthorizeHttpService);

  readonly refresh = input.required<Observable<boolean>>();
  /** Returns false while another page covers the home page, which emits `refresh` when the user returns. */
  readonly isHomeShown = input<() => boolean>(() => true);
  /** Emits if the cards fail to load. The section then keeps the old ones. */
  readonly failed = output<void>();

  readonly authorizeList = signal<AuthorizeSheet[]>([]);
  readonly approvalList = signal<ApprovalSheet[]>([]);
  readonly authorizeToAuditNum = computed(() => this.authorizeList().length);
  readonly totalAuditNumber = computed(() => this.authorizeToAuditNum() + this.approvalList().length);
  /** A signal of its own, so that `activeIndex` doesn't start anew whenever the number of cards changes. */
  protected readonly hasCards = computed(() => !!this.totalAuditNumber());
  /** Index of the card that the user has swiped to. New cards start at the first one if there were none. */
  readonly activeIndex = linkedSignal({ source: this.hasCards, computation: () => 0 });

  /**
   * Number of cards in the page. Hundreds may wait for the user, so a card is added only when the user has
   * swiped close to it. It then stays.
   */
  private readonly drawn = linkedSignal<number, number>({
    source: this.activeIndex,
    computation: (active, before) => Math.max(active + 5, before?.value ?? 0),
  });
  protected readonly authorizeCards = computed(() => this.authorizeList().slice(0, this.drawn()));
  protected readonly approvalCards = computed(() =>
    this.approvalList().slice(0, Math.max(0, this.drawn() - this.authorizeToAuditNum())),
  );

  protected readonly cards = computed(() => [...this.authorizeCards(), ...this.approvalCards()]);

  constructor() {
    const authorization = inject(AuthorizationAuditionService);
    // Reload the cards after each decision. A travel approval may have several steps, and the next one may
    // wait for the same user.
    const changes$ = merge(this.audition.watchRefresh(), authorization.watchRefresh()).pipe(
      map(() => this.isHomeShown()()),
    );
    const refresh$ = merge(toObservable(this.refresh).pipe(switchMap(refresh => refresh)), changes$);
    inject(CorpPolicyService)
      .checkApprovalTabAvailable()
      .pipe(
        switchMap(isAvailable =>
          isAvailable
            ? refresh$.pipe(
                startWith(true),
                // Without a new load, a decision still cancels a running one, which may contain the decided card.
                switchMap(isWanted => (isWanted ? this.fetch() : EMPTY)),
              )
            : defer(() => this.clear()),
        ),
        takeUntilDestroyed(),
      )
      .subscribe();
    this.removeDecided(this.audition, this.approvalList);
    this.removeDecided(authorization, this.authorizeList);
  }

  protected positionOf(index: number): 'pre' | 'current' | 'next' {
    const active = this.activeIndex();
    if (index === active) return 'current';
    return index > active ? 'next' : 'pre';
  }

  private clear(): Observable<never> {
    this.approvalList.set([]);
    this.authorizeList.set([]);
    return EMPTY;
  }

  private fetch(): Observable<unknown> {
    return this.audition.getApprovalAndAuthorizeToAuditNumber().pipe(
      switchMap(({ approvalToAuditNum = 0, authorizeToAuditNum = 0 }) =>
        forkJoin([
          this.load(authorizeToAuditNum, this.authorizeList(), pageSize => {
            const query = { authorizeSheetHandleStatus: 'WaitHandle' as const, pageSize };
            return this.authorizations.getAuthorizeSheetToAuditPageList(query);
          }),
          this.load(approvalToAuditNum, this.approvalList(), pageSize => {
            const query = { waitingAudited: true, pageSize };
            return this.approvals.getApprovalToAuditPageList(query);
          }),
        ]),
      ),
      // Nothing has arrived: the app has counted by itself, and failed.
      defaultIfEmpty([undefined, undefined]),
      // Update both lists at the same time. If the authorisations came later, they would push away the card
      // that the user is looking at.
      tap(([authorizations, approvals]) => {
        if (authorizations) this.authorizeList.set(authorizations);
        if (approvals) this.approvalList.set(approvals);
        if (!authorizations || !approvals) this.failed.emit();
      }),
    );
  }

  /**
   * Loads all travel approvals, or all authorisations, that wait for the user. Emits undefined if that fails;
   * the list then stays unchanged.
   */
  private load<T>(
    count: number,
    shown: readonly T[],
    loadPage: (pageSize: number) => Observable<SheetPage<T>>,
  ): Observable<T[] | undefined> {
    // `count` is also 0 if the number of waiting records couldn't be loaded. So request at least as many
    // records as the page shows now.
    const pageSize = Math.max(count, shown.length);
    return (pageSize ? loadPage(pageSize) : of<SheetPage<T>>({})).pipe(
      map(page => page?.content ?? []),
      catchError(() => of(undefined)),
    );
  }

  private removeDecided<T extends { id: string }>(
    source: RequestDecisionService<T>,
    list: WritableSignal<T[]>,
  ): void {
    source
      .watchRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(id => {
        if (!list().some(sheet => sheet.id === id)) return;
        list.update(sheets => sheets.filter(sheet => sheet.id !== id));
        // Since the user left the home page, new cards may have come, which its lists don't have yet.
        if (!this.isHomeShown()()) return;
        this.audition.setWaiting({
          approvalToAuditNum: this.approvalList().length,
          authorizeToAuditNum: this.authorizeToAuditNum(),
        });
      });
  }
}
