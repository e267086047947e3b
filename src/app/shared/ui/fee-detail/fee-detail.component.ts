import { AsyncPipe } from '@angular/common';
import { Component, inject, input, OnInit } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsurancePipe } from '@app/shared/format/pipes/insurance.pipe';
import { injectCloseWindow } from '../alert-window/close-window';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

export interface FeeDetailItem {
  /** The name of the fee. For an insurance, the code of the insurance product. */
  title: string;
  /** The fee for each passenger, in yuan. */
  fee: number;
  count: number;
  description?: string;
  isInsurance?: boolean;
}

/** A sheet that shows the fees of a booking, with a table for each flight. */
@Component({
  selector: 'fee-detail',
  imports: [YuanPipe, SheetHeadComponent, AsyncPipe, DictValuePipe, InsurancePipe],
  templateUrl: './fee-detail.component.html',
  styleUrl: './fee-detail.component.scss',
  host: { class: 'mvr-sheet', '(click)': 'backdropDismiss() && close()' },
})
export class FeeDetailComponent implements OnInit {
  readonly details = input<readonly (readonly FeeDetailItem[])[]>([]);
  readonly backdropDismiss = input(true);
  protected readonly close = injectCloseWindow();
  private readonly window = inject(IonModalToken, { optional: true });

  ngOnInit(): void {
    // Copy our setting to the modal, which handles taps outside this sheet.
    if (this.window) this.window.backdropDismiss = this.backdropDismiss();
  }

  protected legName(index: number): string {
    return ['去程', '返程'][index + (index === 0 && this.details().length !== 2 ? 2 : 0)] ?? '';
  }
}
