import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { firstValueFrom, forkJoin } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { TrainAccountTraveler } from '../rail-account-records';
import { Train12306AccountService } from '../train-12306-account.service';

/** Modal in which the user deletes travellers from a 12306 account that is full. */
@Component({
  selector: 'app-train-account-traveler-manage-modal',
  imports: [IonButton, IonCheckbox, SheetHeadComponent, ThrottleClickDirective],
  templateUrl: './train-account-traveler-manage-modal.component.html',
  styleUrl: './train-account-traveler-manage-modal.component.scss',
  host: { class: 'mvr-sheet' },
})
export class TrainAccountTravelerManageModalComponent implements OnInit {
  readonly options = input.required<{ identity: string; numberOfTravelersNeedDeleted?: number }>();

  private readonly accounts = inject(Train12306AccountService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly alert = inject(AlertService);
  private readonly logger = getLogger('TrainAccountTravelerManageModalComponent');
  protected readonly close = injectCloseWindow();
  protected readonly travelers = signal<readonly TrainAccountTraveler[]>([]);
  private readonly countAtFirst = signal(0);
  /** Number of travellers that the user still has to delete. */
  protected readonly excess = computed(() => {
    const { numberOfTravelersNeedDeleted = 0 } = this.options();
    return Math.max(0, numberOfTravelersNeedDeleted - (this.countAtFirst() - this.travelers().length));
  });

  ngOnInit(): void {
    void this.load();
  }

  protected check(traveler: TrainAccountTraveler, checked: boolean): void {
    this.travelers.update(list => list.map(other => (other === traveler ? { ...other, checked } : other)));
  }

  protected async confirm(): Promise<void> {
    const { identity } = this.options();
    const chosen = this.travelers().filter(({ checked }) => checked);
    if (!chosen.length) return void this.toast.showToast('请先选择一个或多个常旅客');
    const outcomes = await firstValueFrom(
      this.loading.cover(
        '删除中',
        forkJoin(chosen.map(traveler => this.accounts.deleteTraveler({ ...traveler, identity }))),
      ),
    );
    this.logger.info('deleteTraveler', outcomes);
    const isDone = outcomes.every(({ success }) => success);
    // At least one request to delete a traveller has failed. Load the list again to see who is left: if only
    // the response got lost, the gateway has deleted the traveller all the same.
    if (!isDone) await this.load();
    if (isDone || !this.travelers().some(({ checked }) => checked)) {
      void this.toast.showToast('删除成功');
      await this.close();
    } else {
      this.alert.show({
        message: outcomes.map(({ message }) => escapeHtml(message)).join('；'),
        buttons: ['确定'],
      });
    }
  }

  /** Loads the travellers of the account. Those that the user has ticked stay ticked. */
  private async load(): Promise<void> {
    const { identity } = this.options();
    const chosen = this.travelers().filter(({ checked }) => checked);
    const isChosen = ({ passengerName, docNo }: TrainAccountTraveler) =>
      chosen.some(one => one.passengerName === passengerName && one.docNo === docNo);
    const travelers$ = this.accounts.getTrainAccountTravelers({ identity, queryType: 'NORMAL' });
    try {
      const travelers = await firstValueFrom(this.loading.cover('请求中', travelers$));
      if (!this.countAtFirst()) this.countAtFirst.set(travelers.length);
      this.travelers.set(travelers.map(traveler => ({ ...traveler, checked: isChosen(traveler) })));
    } catch (error) {
      BusinessErrorHandler.handleError(error, 'queryTraveler', this.logger);
    }
  }
}
