/*
 * Shows the city index with a long generated list and two fee windows opened from the header. A
 * city that is picked goes into a signal, and the title shows its name in place of the default
 * text.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { CallButtonComponent } from '@app/shared/ui/call-button/call-button.component';
import { CityIndexItem } from '@app/shared/ui/city-index-bar/city-groups';
import { CityIndexBarComponent } from '@app/shared/ui/city-index-bar/city-index-bar.component';
import { CommonFeeDetailComponent } from '@app/shared/ui/common-fee-detail/common-fee-detail.component';
import { FeeDetailComponent, FeeDetailItem } from '@app/shared/ui/fee-detail/fee-detail.component';

/**
 * The 22 index letters; I, O, U and V are left out.
 */
const letters = 'ABCDEFGHJKLMNPQRSTWXYZ';

@Component({
  selector: 'app-picker-samples',
  imports: [CallButtonComponent, CityIndexBarComponent, IonButton, IonContent, TitleBarComponent],
  template: `
    <ion-header [barTitle]="picked() || '选择城市'" backUrl="/dev-kit">
      <ion-button slot="end" fill="clear" (click)="showFees()">明细</ion-button>
      <ion-button slot="end" fill="clear" (click)="showTotal()">合计</ion-button>
    </ion-header>
    <ion-content [scrollY]="false">
      <app-city-index-bar
        [historySelectList]="recent"
        [hotCityList]="hot"
        [cityList]="cities"
        (select)="picked.set($event.value)"
      />
      <app-call-button />
    </ion-content>
  `,
})
export class PickerSamplesPage {
  private readonly windows = inject(PopWindowService);

  protected readonly picked = signal('');
  protected readonly cities: CityIndexItem[] = Array.from({ length: 3000 }, (_, index) => {
    // Spreads 3000 cities over the letters in unbroken runs of about 136. Index 136 gives
    // floor(2992 / 3000) = 0, still A, and 137 gives 1, so B. The last index, 2999, gives 21,
    // which is Z, so the lookup never runs past the end.
    const letter = letters[Math.floor((index * letters.length) / 3000)];
    return { key: `${index}`, value: `${letter}城${index}`, letter };
  });
  protected readonly recent = this.cities.slice(0, 3);
  /**
   * One long name followed by eleven generated ones, `D城500` to `D城510`, twelve in all. Like
   * `recent`, it reads `cities` and must stay below it.
   */
  protected readonly hot = [
    { key: 'xsbn', value: '西双版纳傣族自治州', letter: 'X' },
    ...this.cities.slice(500, 511),
  ];

  protected showFees(): void {
    const leg: FeeDetailItem[] = [
      { title: '票面价', fee: 553.5, count: 2 },
      { title: '系统使用费', fee: 5, count: 2 },
      { title: '预估手续费', fee: 27.5, count: 2, description: '开车前48小时以内，以铁路部门实际收取为准' },
    ];
    // The same leg is passed twice to show a journey of two parts. One leg adds up to (553.5 + 5 +
    // 27.5) × 2 = 1172, so both make 2344.
    void this.windows.show({ component: FeeDetailComponent, componentProps: { details: [leg, leg] } }, false);
  }

  protected showTotal(): void {
    // Only the total is given, so this shows the fee window without a breakdown.
    const componentProps = { detail: { paymentAmount: 980.5 } };
    void this.windows.show({ component: CommonFeeDetailComponent, componentProps }, false);
  }
}
