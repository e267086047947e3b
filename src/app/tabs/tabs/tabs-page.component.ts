import {
  AfterViewInit,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonLabel, IonTabBar, IonTabButton, IonTabs } from '@ionic/angular';
import { combineLatest, debounceTime, distinctUntilChanged, filter, finalize, startWith, tap } from 'rxjs';
import { environment } from '@app/core/config/environment';
import { LoadingService } from '@app/core/feedback/loading.service';
import { segmentsOf } from '@app/core/navigation/paths';
import { RouterService } from '@app/core/navigation/router.service';
import { TabChangeService } from '@app/core/navigation/tab-change.service';
import { AuthService } from '@app/core/session/auth.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { TabItem, tabItems } from './tab-items';

@Component({
  selector: 'app-tabs',
  imports: [IonLabel, IonTabBar, IonTabButton, IonTabs],
  templateUrl: './tabs-page.component.html',
  styleUrl: './tabs-page.component.scss',
  // The pages of the tabs redraw only while the shell is checked on every pass.
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class TabsPageComponent implements AfterViewInit {
  private readonly auth = inject(AuthService);
  private readonly policy = inject(CorpPolicyService);
  private readonly router = inject(RouterService);
  private readonly changes = inject(TabChangeService);
  private readonly loading = inject(LoadingService);
  private readonly destroyed = inject(DestroyRef);
  private readonly container = viewChild.required(IonTabs);

  readonly tabs = signal<TabItem[]>([]);
  protected readonly shownTabs = computed(() => this.tabs().filter(tab => tab.avaliable));
  protected readonly selected = signal<string | undefined>(undefined);

  constructor() {
    combineLatest([this.policy.checkApprovalTabAvailable().pipe(startWith(false)), this.auth.corpType$])
      .pipe(
        tap(([approvalAvailable, corpType]) => this.tabs.set(this.handleTabs(corpType, approvalAvailable))),
        debounceTime(500),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.openDefaultTab());
  }

  ngAfterViewInit(): void {
    this.router.routerOutlet = this.container().outlet;
    this.destroyed.onDestroy(() => (this.router.routerOutlet = undefined));
    this.auth.loginUserInfo
      .pipe(
        distinctUntilChanged((one, next) => one.id === next.id),
        filter(({ corpConfig }) => ['Corporation', 'Government'].includes(corpConfig.corpType)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe(() => this.policy.refreshCorpPolicy());
    this.auth
      .queryLoginUser()
      .pipe(
        finalize(() => void this.loading.dismiss()),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({ error: () => undefined });
  }

  handleTabs(corpType: string | undefined, approvalAvailable: boolean): TabItem[] {
    return tabItems(corpType, approvalAvailable, environment.isOnline ? '' : `(${environment.serverName})`);
  }

  protected onClickTab(tab: TabItem): void {
    void this.router.navigateRoot(`tabs/${tab.tab}`);
  }

  protected onChangeTab({ tab }: { tab: string }): void {
    this.selected.set(tab);
    const kind = tab.split('-').at(-1);
    if (kind === 'route') this.changes.refreshRouteList();
    if (kind === 'approval') this.changes.refreshApprovalList();
  }

  /** A deeper address keeps its tab and page. */
  private openDefaultTab(): void {
    const home = this.tabs()[0].tab;
    if (segmentsOf(this.router.getCurrentUrl()).length <= 2) void this.router.navigateRoot(`tabs/${home}`);
  }
}
