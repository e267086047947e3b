/*
 * Runs a form that adds or edits one delivery address, depending on the query parameters that the
 * page was opened with. `confirm` checks the form, sends it through `send`, and hands over to
 * `finish`, which notifies the other address pages and leaves. Failed attempts that may still have
 * been saved are collected, and the next attempt to add passes them on, so that the address isn't
 * created twice. The default toggle of an existing address doesn't wait for `confirm`: switching
 * it on sends a request of its own at once.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import type { Observable } from 'rxjs';
import { AppRegex } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { required } from '@app/shared/format/forms/blanks';
import { injectFormView } from '@app/shared/ui/form-view';
import { isChunkLoadError } from '@app/core/feedback/chunk-load-error';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { mayBeSaved } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { isTrue } from '@app/core/navigation/is-true';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormUtils } from '@app/shared/format/forms/form-utils';
import { HasErrorPipe } from '@app/shared/format/pipes/has-error.pipe';
import { addressText } from '@app/shared/format/text-masks';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { AddressService } from '../address.service';
import { AreaPickerComponent, ChosenArea } from '../area-picker/area-picker.component';
import type { DeliveryAddress } from '../../records';

/**
 * A function rather than a shared constant, because each field needs a control of its own.
 * `nonNullable` keeps the value a string, also after a reset.
 */
const filled = () => new FormControl('', { nonNullable: true, validators: required });

/** The page on which the user adds or edits a delivery address, and can make it the default. */
@Component({
  selector: 'app-address-editor',
  imports: [
    FormItemComponent,
    CommonInputRowComponent,
    HasErrorPipe,
    IonButton,
    IonContent,
    IonFooter,
    IonToggle,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './address-editor.page.html',
  styleUrl: './address-editor.page.scss',
})
export class AddressEditorPage {
  private readonly logger = getLogger('AddressEditorPage');
  private readonly addresses = inject(AddressService);
  private readonly leave = injectLeavePage();
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly modals = inject(ModalController);
  /**
   * A snapshot: the parameters are read once, when the page is created.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  protected readonly isAdd = isTrue(this.params['isAdd']);
  /**
   * The control names are also the keys of `DeliveryAddress`: `startChange` patches an address in
   * by name, and `confirm` sends the raw value as it is. `id` stays null while an address is being
   * added.
   */
  protected readonly form = new FormGroup({
    id: new FormControl<string | null>(null),
    consignee: filled(),
    mobile: new FormControl('', {
      nonNullable: true,
      validators: [required, Validators.pattern(AppRegex.mobile)],
    }),
    province: filled(),
    city: filled(),
    area: filled(),
    address: filled(),
    defaulted: new FormControl<boolean | null>(false),
  });
  /**
   * The keys are the error names of validators, for example `pattern` from `Validators.pattern`.
   */
  protected readonly errorTexts = { required: '必填项', pattern: '格式错误' };
  /** Stays true after the address was saved: a second tap while the page closes must not create it again. */
  private isSaving = false;
  /** Addresses whose create response was lost. The gateway may have saved them. */
  private readonly unsure: DeliveryAddress[] = [];

  /**
   * `startChange` must be called from here, because its `takeUntilDestroyed()` without an argument
   * works only in an injection context.
   */
  constructor() {
    injectFormView(this.form);
    if (!this.isAdd) this.startChange(this.params['address']);
  }

  protected get areaText(): string {
    const { province, city, area } = this.form.getRawValue();
    return addressText({ province, city, area });
  }

  protected async pickArea(): Promise<void> {
    const window = await this.modals.create({
      component: AreaPickerComponent,
      mode: 'ios',
      cssClass: 'modal-area-picker',
    });
    await window.present();
    const { data } = await window.onDidDismiss<ChosenArea>();
    // Without a choice there is no data, and the form keeps its area. `patchValue` changes just
    // the controls that the data names, so the name, mobile number and street stay as typed.
    if (data) this.form.patchValue(data);
  }

  protected confirm(): void {
    if (this.isSaving) return;
    if (this.form.invalid) {
      this.alert.show({ message: '请完善填写内容!', buttons: ['确定'] });
      FormUtils.markFormAsTouched(this.form);
      return;
    }
    // Set before the request starts, so that a second tap returns at the top of the method.
    this.isSaving = true;
    // `getRawValue` includes disabled controls, which `value` leaves out. The toggle is disabled
    // for an address that is already the default, so `value` would send that address without its
    // `defaulted` flag.
    const address: DeliveryAddress = this.form.getRawValue();
    this.loading.cover('正在保存...', this.send(address)).subscribe({
      // Every response means that the address was saved: an empty text, or on some gateways the new id.
      next: () => this.finish(address),
      error: (error: Error) => {
        this.logger.warn('confirm', error);
        // Lets the user try again with the same form.
        this.isSaving = false;
        // If the overlay's code didn't load, nothing was sent, and the user has seen a message.
        if (isChunkLoadError(error)) return;
        if (mayBeSaved(error)) this.unsure.push(address);
        void this.toast.showToast(`保存失败，请重试,${error.message}`);
      },
    });
  }

  /**
   * With an empty `unsure`, `createUnlessSaved` simply creates. After a lost response it first
   * looks in the address book: if the earlier attempt is there, it updates that entry or sends
   * nothing more.
   */
  private send(address: DeliveryAddress): Observable<boolean> {
    return this.isAdd
      ? this.addresses.createUnlessSaved(address, this.unsure)
      : this.addresses.update(address);
  }

  /**
   * Spreading an undefined address gives an empty object, so the form then keeps its initial
   * values.
   */
  private startChange(address: DeliveryAddress | undefined): void {
    const { defaulted } = this.form.controls;
    this.form.patchValue({ ...address }, { emitEvent: false });
    // The default address can't be switched off here. Another address has to be made the default
    // instead.
    if (address?.defaulted) defaulted.disable({ emitEvent: false });
    // Subscribed after the form was filled, so loading an address that is already the default
    // sends no request. Switching the toggle off sends nothing either.
    defaulted.valueChanges.pipe(takeUntilDestroyed()).subscribe(isOn => {
      if (isOn) this.makeDefault();
    });
  }

  /**
   * Sends just the id. Other changes in the form stay unsaved until `confirm`.
   */
  private makeDefault(): void {
    const isDone$ = this.addresses.setDefaulted(this.form.value.id ?? '');
    this.loading.cover('设置为默认地址...', isDone$).subscribe({
      next: isDone => {
        this.showDefault(isDone);
        // The address list watches this and loads again, so that it shows which address is now the
        // default.
        this.addresses.refresh();
      },
      error: () => this.showDefault(false),
    });
  }

  private showDefault(isDone: boolean): void {
    void this.toast.showToast(isDone ? '设置默认地址成功' : '设置默认地址失败');
    // Moves the toggle back after a failure. `emitEvent: false` silences `valueChanges`, but the
    // toggle on the screen still follows the control.
    if (!isDone) this.form.controls.defaulted.setValue(false, { emitEvent: false });
  }

  /**
   * For an added address `id` is null, and the service then looks for the address created last.
   * For an edited one it selects the entry with that id. The service is a root singleton, so its
   * loading goes on after this page has closed.
   */
  private finish({ id }: DeliveryAddress): void {
    void this.toast.showToast('保存成功!');
    this.addresses.refresh();
    this.addresses.editAddressComplete(id);
    void this.leave();
  }
}
