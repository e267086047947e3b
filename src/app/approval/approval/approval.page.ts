import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { map, merge, startWith, switchMap } from 'rxjs';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { RouterService } from '@app/core/navigation/router.service';
import { TabChangeService } from '@app/core/navigation/tab-change.service';
import { Analytics } from '@app/core/reporting/analytics';
import { StorageService } from '@app/core/session/storage.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ApprovalAuditionService } from '../approval-audition.service';
import { AuthorizationAuditionService } from '../authorization-audition.service';
import type { ToAuditNumber } from '../records';
import { ApprovalItemListComponent } from './approval-item-list.component';
import { AuthItemListComponent } from './auth-item-list.component';
import { ApprovalOperationType, badgeText, approvalListsFor, waitingIn } from './approval-lists';
import { SheetListsService } from './sheet-lists.service';

/**
 * The approval tab. It lists the user's own travel approvals and authorisations, and those that the user
 * decides on.
 */
@Component({
  selector: 'app-approval',
  imports: [
    ApprovalItemListComponent,
    AuthItemListComponent,
    IonButton,
    IonButtons,
    IonContent,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './approval.page.html',
  styleUrl: './approval.page.scss',
  providers: [SheetListsService],
})
export class ApprovPageComponent {
  private readonly audition = inject(ApprovalAuditionService);
  private readonly policy = inject(CorpPolicyService);
  private readonly router = inject(RouterService);
  private readonly sheets = inject(SheetListsService);
  private readonly sessionChange$ = inject(StorageService).sessionChange$;
  private readonly content = viewChild(IonContent);
  private readonly toAuditNumberBo = signal<ToAuditNumber | undefined>(undefined);

  protected readonly lists = this.sheets.lists;
  protected readonly isManageMode = this.sheets.isManageMode.asReadonly();
  protected readonly operationType = signal<ApprovalOperationType>('unaudit');
  protected readonly operationList = signal(approvalListsFor(false, false));
  protected readonly canApply = computed(() => this.operationList().some(({ type }) => type === 'unaudit'));
  /**
   * How many travel approvals and authorisations wait for the user. If the organisation uses only one of the
   * two, only that one counts.
   */
  protected readonly totalAuditNumber = computed(() =>
    waitingIn(this.operationList(), this.toAuditNumberBo()),
  );
  protected readonly badge = computed(() => badgeText(this.totalAuditNumber()));
  protected readonly currentList = computed(() => this.lists[this.operationType()]);

  private readonly isPageActive = injectIsPageActive();
  /** True if the page must scroll to its top when the user opens it: a covered page can't scroll. */
  private startsAtTop = false;

  constructor() {
    this.sheets.starts$
      .pipe(
        switchMap(() => this.audition.getApprovalAndAuthorizeToAuditNumber()),
        takeUntilDestroyed(),
      )
      .subscribe(numbers => this.toAuditNumberBo.set(numbers));
    this.followPolicy();
    inject(TabChangeService)
      .refreshApprovalList$.pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.startsAtTop = true;
        this.loadCurrentList();
      });
    merge(this.audition.watchRefresh(), inject(AuthorizationAuditionService).watchRefresh())
      .pipe(takeUntilDestroyed())
      .subscribe(id => {
        if (id) this.sheets.remove(id);
        this.startsAtTop = !this.isPageActive();
        this.onRefresh();
      });
    reloadOnReturn({
      reload: () => this.currentList().refresh(),
      loadedAt: () => this.currentList().loadedAt(),
    });
  }

  ionViewWillEnter(): void {
    if (this.startsAtTop) void this.content()?.scrollToTop();
    this.startsAtTop = false;
  }

  protected swithManageMode(isManageMode: boolean): void {
    this.sheets.show(isManageMode);
    this.segmentChange(this.operationList()[0]?.type ?? this.operationType());
  }

  protected segmentChange(type: ApprovalOperationType): void {
    this.operationType.set(type);
    this.onRefresh();
  }

  protected onRefresh(): void {
    void this.content()?.scrollToTop();
    this.currentList().refresh();
  }

  protected hasUnAudit(operation: ReturnType<typeof this.operationList>[number]): boolean {
    return this.isManageMode() && waitingIn([operation], this.toAuditNumberBo()) > 0;
  }

  protected goToCreateApprovalPage(): void {
    Analytics.trackEvent('TravelApplication');
    void this.router.push('create-approval');
  }

  /**
   * Shows lists of travel approvals, of authorisations, or of both, depending on the organisation's travel
   * policy. After a change of identity, the lists stay empty until the new policy has loaded.
   */
  private followPolicy(): void {
    const { policy } = this;
    this.sessionChange$
      .pipe(
        map(() => this.sheets.show(false)),
        startWith(undefined),
        switchMap(() => policy.isApprovalMenuAvailable()),
        switchMap(hasApproval =>
          policy.checkAuthorizeEnabled().pipe(map(hasAuth => approvalListsFor(hasApproval, hasAuth))),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(operations => {
        this.operationList.set(operations);
        if (operations.length) this.operationType.set(operations[0].type);
        this.loadCurrentList();
      });
  }

  /**
   * Loads the current list. Called when the tab opens and when the policy has loaded, often at the same time:
   * a first page that is already loading is not requested again.
   */
  private loadCurrentList(): void {
    const list = this.currentList();
    const isOnItsWay = !list.complete() && list.status() === 'loading';
    if (!isOnItsWay) this.onRefresh();
  }
}
