/*
 * Shows a searchable list of banks and hands the tapped one back through stored page data. The
 * records of `list` pass through `shown`, which narrows them by the search text, and the template
 * draws whatever remains. While `list` reports a status, the page shows that status instead. A tap
 * stores the bank's `bin` and then leaves the page.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { selected_bank_key } from '@app/core/constants/cache-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BankResourceService } from '@app/shared/resources/bank-resource.service';
import { injectReferenceList } from '@app/shared/resources/reference-list';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

@Component({
  selector: 'app-bank-list',
  imports: [
    ErrorStatusComponent,
    IonContent,
    IonItem,
    IonList,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="选择发卡行">
      <app-orvo-search-bar
        placeholder="搜索发卡行"
        (changeInput)="filterKey.set($event ?? '')"
        (onSearch)="filterKey.set($event)"
      />
    </ion-header>
    <ion-content>
      @if (list.status(); as status) {
        <app-error-status [identity]="status" [showRetry]="status !== 'loading'" (retry)="list.retry()" />
      } @else if (!shown().length) {
        <app-error-status identity="searchNotFound" />
      } @else {
        <ion-list>
          @for (bank of shown(); track bank.bin) {
            <ion-item button detail="false" (throttleClick)="select(bank.bin)">{{ bank.nameCn }}</ion-item>
          }
        </ion-list>
      }
    </ion-content>
  `,
})
export class BankListPage {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly banks = inject(BankResourceService);
  protected readonly list = injectReferenceList([this.banks], () => this.banks.getAllBanks());

  protected readonly filterKey = signal('');
  /**
   * Runs again when the search text or the records change. Records that haven't arrived count as
   * an empty list. The empty text is part of every name, so without a search all banks are shown.
   * The match is case-sensitive: "icbc" doesn't find a bank whose short name is "ICBC". A bank may
   * lack the English short name, but `nameCn` must be present.
   */
  protected readonly shown = computed(() => {
    const key = this.filterKey();
    return (this.list.records() ?? []).filter(
      ({ nameCn, nameEnShort }) => nameCn.includes(key) || nameEnShort?.includes(key),
    );
  });

  protected select(bin: string): void {
    // Navigation waits for the write to complete, because the page returned to may read the key as
    // soon as it is visible.
    this.pageData.set(selected_bank_key, bin).subscribe({ complete: () => void this.router.back() });
  }
}
