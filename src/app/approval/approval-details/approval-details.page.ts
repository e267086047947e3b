/*
 * Loads one travel approval by the id in the query parameters and derives the title, rows and
 * button states from it. These are computed signals over the loaded record, so each reload updates
 * them together. Decisions go through the shared audition service, whose refresh stream makes the
 * page load the record again.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ApprovalAuditionService } from '../approval-audition.service';
import { ApprovalHttpService } from '../approval-http.service';
import { SheetStatusComponent } from '../sheet-status/sheet-status.component';
import { legTexts, travellersOf } from '../sheet-texts';
import { ApprovalHistoryComponent } from './approval-history.component';

/**
 * The detail page of a travel approval. An approver can decide on it there, the applicant can withdraw it.
 */
@Component({
  selector: 'app-approval-details',
  imports: [
    ApprovalHistoryComponent,
    FormatDatePipe,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    SheetStatusComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './approval-details.page.html',
})
export class ApprovalDetailsPageComponent {
  private readonly http = inject(ApprovalHttpService);
  /**
   * Read once when the page is created. Later changes of the URL don't reach this instance.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  protected readonly audition = inject(ApprovalAuditionService);

  protected readonly isManageMode = this.params['mode'] === 'manage';
  /**
   * Takes a function instead of a request, so that each `load()` asks the gateway anew.
   */
  protected readonly sheet = new LoadedRecord(() => this.http.getApprovalDetail(this.params['approvalId']));
  protected readonly approvalDetails = this.sheet.value;
  /**
   * False until the record is there, and also if the gateway sends no `operation`.
   */
  protected readonly isUnaudit = computed(() => !!this.approvalDetails()?.operation?.canBeAudited);
  /**
   * `isAwaited()` must come first: while the record is awaited there may be no sheet yet, and
   * reading its id would throw.
   */
  protected readonly isDeciding = computed(
    () => this.sheet.isAwaited() || this.audition.isDeciding(this.approvalDetails()!.id),
  );
  protected readonly travellers = computed(() => travellersOf(this.approvalDetails() ?? {}));
  /**
   * For a traveller 周予安 the title is "周予安的出差申请". Without names it is just "出差申请", so no stray "的"
   * appears while the record loads.
   */
  protected readonly title = computed(() =>
    this.travellers() ? `${this.travellers()}的出差申请` : '出差申请',
  );
  /**
   * The empty object in place of a missing record keeps the labels in place before the first
   * answer.
   */
  protected readonly rows = computed(() => {
    const { places, dates, transports } = legTexts(this.approvalDetails() ?? {});
    return [
      { label: '出差人', lines: [this.travellers()] },
      { label: '出差时间', lines: dates },
      { label: '行程', lines: places },
      { label: '交通工具', lines: transports },
    ];
  });

  /**
   * The refresh stream belongs to a service that outlives the page, so the subscription has to end
   * with the page. `takeUntilDestroyed()` without an argument works only in an injection context
   * such as this constructor. The emitted id is ignored, so a decision on another sheet reloads
   * this page too.
   */
  constructor() {
    this.sheet.load();
    this.audition
      .watchRefresh()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.sheet.load());
    reloadOnReturn({ reload: () => this.sheet.load(), loadedAt: this.sheet.loadedAt });
  }
}
