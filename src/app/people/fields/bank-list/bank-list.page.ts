import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { BankResourceService } from '@app/shared/resources/bank-resource.service';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { selected_bank_key } from './selected-bank';

@Component({
  selector: 'app-bank-list',
  imports: [IonContent, IonItem, IonList, OrvoSearchBarComponent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header barTitle="选择发卡行">
      <app-orvo-search-bar
        placeholder="搜索发卡行"
        (changeInput)="filterKey.set($event ?? '')"
        (onSearch)="filterKey.set($event)"
      />
    </ion-header>
    <ion-content>
      <ion-list>
        @for (bank of shown(); track bank.bin) {
          <ion-item button detail="false" (throttleClick)="select(bank.bin)">{{ bank.nameCn }}</ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class BankListPage {
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly banks = toSignal(inject(BankResourceService).getAllBanks(), { initialValue: [] });

  protected readonly filterKey = signal('');
  protected readonly shown = computed(() => {
    const key = this.filterKey();
    return this.banks().filter(
      ({ nameCn, nameEnShort }) => nameCn.includes(key) || nameEnShort?.includes(key),
    );
  });

  protected select(bin: string): void {
    this.pageData.set(selected_bank_key, bin).subscribe({ complete: () => void this.router.back() });
  }
}
