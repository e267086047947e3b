/*
 * Lists the travel approvals that fit the current booking and hands the chosen one back through
 * the selection service. The opener must have filled that service beforehand, because the business
 * type, employee and start date of each request come from it. Entering the page starts the search,
 * and a choice stores the sheet and then navigates back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkCircle } from 'ionicons/icons';
import { map } from 'rxjs';
import { RouterService } from '@app/core/navigation/router.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { PagedList, numberedPage } from '@app/shared/ui/paged-list/paged-list';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ApprovalHttpService } from '../approval-http.service';
import { ApprovalSelectionService } from '../approval-selection.service';
import type { ApprovalSheet } from '../records';
import { SheetCardComponent, SheetCardRow } from '../sheet-card/sheet-card.component';
import { legTexts } from '../sheet-texts';

/**
 * Keyed by the business type of the booking. Other types find no entry, so `tip` is undefined for
 * them.
 */
const tips: Record<string, string | undefined> = {
  Train: '*火车票仅支持选择审批通过的审批单',
  IntFlight: '*国际机票仅支持选择审批通过的审批单',
};

/** The page on which the user chooses a travel approval for a traveller of a booking. */
@Component({
  selector: 'app-approval-list',
  imports: [
    AsyncPipe,
    DictValuePipe,
    IonContent,
    IonIcon,
    PagedListComponent,
    SheetCardComponent,
    TitleBarComponent,
  ],
  templateUrl: './approval-list.page.html',
  styleUrl: './approval-list.page.scss',
})
export class ApprovalListPage {
  private readonly http = inject(ApprovalHttpService);
  private readonly selection = inject(ApprovalSelectionService);
  private readonly router = inject(RouterService);
  /**
   * Never set back to false, so one instance of the page passes on at most one choice.
   */
  private hasChosen = false;

  /**
   * Read once at creation, so it stays the number that was selected when the page opened.
   */
  protected readonly selectedApprovalNo = this.selection.defaultApprovalNo;
  /** False for organisations that handle travel approvals in another system. */
  protected readonly canApplyHere = toSignal(inject(CorpPolicyService).isApprovalMenuAvailable());
  protected readonly tip = tips[this.selection.bizType];
  /**
   * The first request has no `after` value, so the page number falls back to 1. `numberedPage`
   * gets the same number along with the answer. The selection is read again for each request, and
   * a missing start date becomes an empty string because the request type demands a string.
   */
  protected readonly approvals = new PagedList<ApprovalSheet>(({ after: pageNumber = 1 }) => {
    const { bizType, employeeId, startDate } = this.selection;
    return this.http
      .getApprovalPageListForOrder({ bizType, employeeId, startDate: startDate ?? '', pageNumber })
      .pipe(map(answer => numberedPage(pageNumber, answer)));
  });

  constructor() {
    // Ionicons finds an icon by name only after it has been registered.
    addIcons({ checkmarkCircle });
  }

  /**
   * Ionic calls this each time the page has become visible, also when it returns to a page kept in
   * the stack, so the list is searched anew then. The constructor would run only once.
   */
  ionViewDidEnter(): void {
    this.approvals.search();
  }

  protected rowsOf(sheet: ApprovalSheet): SheetCardRow[] {
    const { places, dates, transports } = legTexts(sheet);
    return [
      { label: '审批单号', lines: [sheet.approvalNo] },
      { label: '出差时间', lines: dates },
      { label: '出差地点', lines: places },
      { label: '交通工具', lines: transports },
    ];
  }

  /**
   * A second tap while the page is still closing would otherwise replace the chosen sheet and
   * navigate back twice. The sheet is stored before leaving, so it's there when the previous page
   * shows again.
   */
  protected choose(sheet: ApprovalSheet): void {
    if (this.hasChosen) return;
    this.hasChosen = true;
    this.selection.selectApproval(sheet);
    void this.router.back();
  }
}
