/*
 * Lists the kinds of alert, toast, loading, window and action sheet, and opens one when its row is
 * tapped. Each row is an entry of `samples`, whose `show` function calls one of the injected
 * feedback services with fixed options. The page has its own header and footer, so overlays can be
 * seen above both, and it can also open itself as a window.
 */
import { Component, inject } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';

/**
 * Content for the window sample. It lives outside the page class because `show` takes a component
 * class, and it needs no inputs.
 */
@Component({
  selector: 'app-sample-window',
  imports: [IonButton],
  template: `
    <div class="mvr-card">
      <h2 class="mvr-title">行程提醒</h2>
      <p>深圳 → 北京 的航班将于 14:30 起飞，请提前两小时到达机场。</p>
      <ion-button expand="block" (click)="windows.dismiss()">知道了</ion-button>
    </div>
  `,
})
class SampleWindowComponent {
  /**
   * The button closes the window through the same service that opened it and passes no data back.
   */
  protected readonly windows = inject(PopWindowService);
}

@Component({
  selector: 'app-overlay-samples',
  imports: [
    IonBackButton,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonItem,
    IonLabel,
    IonList,
    IonTitle,
    IonToolbar,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/dev-kit" /></ion-buttons>
        <ion-title>提示与弹窗</ion-title>
        <ion-buttons slot="end"><ion-button>保存</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <ion-list>
        @for (sample of samples; track sample.name) {
          <ion-item button (click)="sample.show()">
            <ion-label>{{ sample.name }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button fill="outline">取消</ion-button>
        <ion-button>提交</ion-button>
      </div>
    </ion-footer>
  `,
})
export class OverlaySamplesPage {
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly windows = inject(PopWindowService);
  private readonly sheet = inject(ActionSheetService);

  /**
   * The template tracks rows by `name`, so names must be unique. `show` may return anything, as
   * the click handler ignores the result; nothing here waits for an overlay to close.
   */
  protected readonly samples: { name: string; show: () => unknown }[] = [
    { name: '一个按钮', show: () => this.alert.showMessageAlert('该航班已售完，请重新选择。') },
    {
      name: '两个按钮',
      // The one message in this list that contains HTML tags: two paragraphs and a bold amount.
      // Both button labels are replaced as well.
      show: () =>
        this.alert.showAlertWithCustomOptions({
          title: '温馨提示',
          message: '<p>退票后将收取手续费 <b>¥320.00</b>，余款在 7 个工作日内退回。</p><p>确定退票吗？</p>',
          okText: '确定退票',
          noText: '再想想',
        }),
    },
    {
      name: '带输入',
      // Two inputs and no message. What the user types is not used, since the result of the call
      // is dropped.
      show: () =>
        this.alert.showAlertWithCustomOptions({
          title: '新建分组',
          inputOptions: [
            { name: 'name', placeholder: '请输入名称' },
            { name: 'note', placeholder: '备注（选填）' },
          ],
        }),
    },
    {
      name: '必须知道',
      // With `backdropDismiss` off, a tap beside the alert should not close it, which leaves the
      // single button as the way on.
      show: () =>
        this.alert.showAlertWithSingleButton({
          message: '报价已失效',
          okText: '重新查询',
          backdropDismiss: false,
          // `void` drops the promise of the toast, so the callback returns nothing the alert could
          // wait for or take as an answer.
          okCallback: () => void this.toast.show({ message: '已重新查询' }),
        }),
    },
    {
      name: '必须回答',
      // Also keeps the backdrop from closing it, but passes no button texts, so the labels are
      // left to the service.
      show: () =>
        this.alert.showAlertWithCustomOptions({ message: '你确定要放弃支付吗？', backdropDismiss: false }),
    },
    { name: '没有按钮', show: () => this.alert.show({ message: '绑定成功!' }) },
    { name: '短提示', show: () => this.toast.show({ message: '保存成功!' }) },
    {
      name: '长提示',
      // A text long enough to wrap, together with a cancel button, to check that both fit into the
      // toast.
      show: () =>
        this.toast.show({
          message: '您所在的公司暂未开通火车票预订，如需开通请联系管理员。',
          showCancelButton: true,
        }),
    },
    { name: '中间提示', show: () => this.toast.show({ message: '已复制', position: 'middle' }) },
    { name: '加载', show: () => this.loading.show({ message: '正在查询航班...', duration: 4000 }) },
    {
      name: '可离开的加载',
      // `backAllowed` is spread last, so its options win over any of the same name written before
      // it. The plain loading sample above passes a duration of 4000 ms; this one gives none.
      show: () => this.loading.showIfSlow({ message: '正在加载配置...', ...backAllowed }),
    },
    { name: '弹窗', show: () => this.windows.show({ component: SampleWindowComponent }) },
    {
      name: '整页弹窗',
      // Opens this very page inside a window. The class is read only on the tap, when it is fully
      // defined. The copy has its own list, so further overlays can be opened on top of it.
      show: () => this.windows.show({ component: OverlaySamplesPage, cssClass: '' }, false),
    },
    {
      name: '选择菜单',
      // The callback does nothing, so the sample shows the sheet but drops the choice.
      show: () =>
        this.sheet.present([{ value: '拍照' }, { value: '从相册选择' }], () => undefined, '上传附件'),
    },
  ];
}
