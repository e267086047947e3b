/*
 * Shows the widgets for addresses, travel documents and custom fields on one page and prints what
 * the user chose as JSON. Choices come back in two ways. Pages opened through the router report
 * through services, whose streams become signals here, while dialogs return their choice to the
 * method that opened them. The template reads only signals and the state of the custom field's
 * form, so the printed result follows each change.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { AddressInfoComponent } from '@app/people/addresses/address-info/address-info.component';
import { AirlinePickerComponent } from '@app/people/fields/airline-picker/airline-picker.component';
import { CustomizeFieldDataInfoComponent } from '@app/people/fields/customize-field-data-info/customize-field-data-info.component';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { DocPickerModalComponent } from '@app/people/travellers/doc-picker-modal/doc-picker-modal.component';
import { DocService } from '@app/people/travellers/doc.service';
import { NationSelectService } from '@app/people/fields/nation-select.service';

/**
 * In the template, `field` is the reference `#field` to the custom field's component. It hides the
 * class member of the same name, which is a service, so `field.form.valid` asks the component.
 */
@Component({
  selector: 'app-address-samples',
  imports: [
    AddressInfoComponent,
    CustomizeFieldDataInfoComponent,
    IonContent,
    IonItem,
    IonList,
    JsonPipe,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="地址与证件" backUrl="/dev-kit" />
    <ion-content>
      <app-address-info />
      <app-customize-field-data-info #field [customizeFieldConfig]="config" />
      <ion-list>
        <ion-item button (click)="router.push('address')">地址列表</ion-item>
        <ion-item button (click)="router.push('nation-list')">国籍</ion-item>
        <ion-item button (click)="router.push('doc-picker')">证件类型</ion-item>
        <ion-item button (click)="pickDoc()">证件类型弹窗</ion-item>
        <ion-item button (click)="pickAirline()">航空公司</ion-item>
      </ion-list>
      <pre aria-label="结果">{{
        {
          delivery: delivery(),
          field: text(),
          fieldValid: field.form.valid,
          nation: nation(),
          doc: doc(),
          docType: docType(),
          airline: airline(),
        } | json
      }}</pre>
    </ion-content>
  `,
  styles: `
    pre {
      margin: var(--mvr-gap);
      font-size: 12px;
      white-space: pre-wrap;
    }
  `,
})
export class AddressSamplesPage {
  protected readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);

  /**
   * The component gets this object through the template and the service gets it in the
   * constructor, so both work with the same settings.
   */
  protected readonly config = {
    useCustomizeField: true,
    customizeFieldRequired: true,
    customizeFieldName: '成本中心',
  };
  /**
   * Until its stream emits, such a signal is undefined, and JSON leaves out the key. `toSignal`
   * needs an injection context, so these calls have to stay in field initializers or the
   * constructor.
   */
  protected readonly delivery = toSignal(inject(DistributionService).watchDistribution());
  protected readonly nation = toSignal(inject(NationSelectService).watchSelect());
  protected readonly doc = toSignal(inject(DocService).getDoc());
  protected readonly docType = signal('Passport');
  protected readonly airline = signal<unknown>(undefined);

  /**
   * Has to stand above `text`, whose initializer reads it.
   */
  private readonly field = inject(CustomizeFieldDataService);
  protected readonly text = toSignal(this.field.getEditCustomField());

  constructor() {
    // Field initializers run before the constructor's body, so `text` is already subscribed when
    // the service gets its settings and misses nothing that this call emits.
    this.field.initCustomData(this.config);
  }

  /**
   * Passes the current type to the dialog as the selected one, at first `Passport`, and waits
   * until the dialog closes. The next opening then starts from the last choice.
   */
  protected async pickDoc(): Promise<void> {
    const { data } = await this.windows.show<{ docType: string }>(
      {
        component: DocPickerModalComponent,
        componentProps: { selectedCode: this.docType() },
        cssClass: 'modal-bottom',
      },
      false,
    );
    // A dialog closed without a choice gives no data, and the earlier type stays.
    if (data) this.docType.set(data.docType);
  }

  /**
   * Keeps the dialog's whole answer, not one property as `pickDoc` does, because the page only
   * prints it. Without an answer the earlier airline stays.
   */
  protected async pickAirline(): Promise<void> {
    const { data } = await this.windows.show({ component: AirlinePickerComponent }, false);
    if (data) this.airline.set(data);
  }
}
