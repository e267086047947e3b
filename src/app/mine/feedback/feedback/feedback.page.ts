/*
 * Collects a description, a mobile number and up to three pictures, and sends them as one feedback
 * sheet. Pictures are uploaded as soon as they are chosen, so `pictureUrls` holds the addresses of
 * finished uploads and `submit` sends just these. Uploads and the final request both go through
 * `BlockingRequest`, which yields an object with the `answer`, or nothing if there is none. After
 * a successful submission the page thanks the user and closes.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { firstValueFrom, map } from 'rxjs';
import { DeviceInfo } from '@app/core/device/device-info';
import { ToastService } from '@app/core/feedback/toast.service';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { PlatformService } from '@app/core/navigation/platform.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonUtils } from '@app/shared/format/common-utils';
import { FormValidationUtils } from '@app/shared/format/forms/form-utils';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { BlockingRequest } from '../../blocking-request.service';
import { FeedbackSheetHttpService } from '../feedback-sheet-http.service';
import { OssUploadService, isPicture } from '../oss-upload.service';
import { PictureViewService } from '../picture-view/picture-view.service';
import type { FeedbackCreateRequest } from '../records';
import { contactNameOf, feedbackForm, maxDescription, maxPictures } from './feedback-form';

/**
 * The form in which the user describes a problem and adds pictures. It is sent to the company that runs this
 * app, not to the user's own organisation.
 */
@Component({
  selector: 'app-feedback',
  imports: [
    FormItemComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonTextarea,
    OrvoInputComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './feedback.page.html',
  styleUrl: './feedback.page.scss',
})
export class FeedbackPage {
  private readonly http = inject(FeedbackSheetHttpService);
  private readonly uploads = inject(OssUploadService);
  private readonly pictureView = inject(PictureViewService);
  private readonly request = inject(BlockingRequest);
  private readonly windows = inject(AlertWindowService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly device = inject(DeviceInfo);
  private readonly platform = inject(PlatformService);
  private readonly user$ = inject(AuthService).loginUserInfo;
  private readonly leavePage = injectLeavePage();
  /**
   * Stays true after a successful submission, so that another tap can't send the same feedback
   * twice while the page is closing.
   */
  private hasSent = false;

  protected readonly user = toSignal(this.user$);
  protected readonly form = feedbackForm();
  protected readonly pictureUrls = signal<readonly string[]>([]);
  protected readonly canAdd = computed(() => this.pictureUrls().length < maxPictures);
  protected readonly maxDescription = maxDescription;
  /**
   * `valueChanges` doesn't emit the value that the form starts with, hence the initial 0. The
   * count includes spaces at both ends, which `submit` trims later.
   */
  protected readonly length = toSignal(
    this.form.controls.description.valueChanges.pipe(map(text => (text ?? '').length)),
    { initialValue: 0 },
  );

  constructor() {
    // `user$` emits twice: first the stored user, later the current one from the gateway. If the user has
    // typed another mobile number meanwhile, it stays.
    this.user$.pipe(takeUntilDestroyed()).subscribe(({ mobile = '' }) => {
      const { contactTel } = this.form.controls;
      // `setValue` leaves the control pristine, so the second user can still replace the number of
      // the first. Typing makes the control dirty and ends this.
      if (contactTel.pristine) contactTel.setValue(mobile);
    });
  }

  protected openHistory(): void {
    void this.router.push('list');
  }

  protected async addPicture(chooser: HTMLInputElement): Promise<void> {
    const chosen = chooser.files?.[0];
    // Clears the file field. Otherwise the user could not choose the same picture again.
    chooser.value = '';
    // The chooser yields no file if the user cancels it. The limit is checked here too, before
    // anything is uploaded.
    if (!chosen || !this.canAdd()) return;
    // WeChat on Android sometimes gives no type for a picture.
    const file = chosen.type ? chosen : new File([chosen], chosen.name, { type: 'image/jpeg' });
    if (!isPicture(file)) return this.toast.show({ message: '请选择图片' });
    const uploaded = await this.request.send('上传中...', ({ context }) =>
      // The picture store is public, so the picture gets a name that can't be guessed.
      this.uploads.uploadFile(file, CommonUtils.getUuid(), context),
    );
    // Builds a new array, because a signal doesn't notify its readers when the old array is
    // changed in place. `canAdd` turns false with the third picture.
    if (uploaded) this.pictureUrls.update(urls => [...urls, uploaded.answer]);
  }

  protected async viewPicture(place: number): Promise<void> {
    const isRemoved = await this.pictureView.show(this.pictureUrls()[place]);
    // Removes by position rather than by address: place 1 of three pictures leaves the first and
    // the third. The list must therefore keep its order while the viewer is open.
    if (isRemoved) this.pictureUrls.update(urls => urls.filter((_, index) => index !== place));
  }

  protected async submit(): Promise<void> {
    const user = this.user();
    // `user` is undefined until `user$` has emitted, and without it there is no contact name to
    // send.
    if (!user || this.hasSent || !FormValidationUtils.validate(this.form)) return;
    const { contactTel, description } = this.form.getRawValue();
    // The body takes its own copy of the picture addresses, and the description loses the spaces
    // at both ends.
    const body: FeedbackCreateRequest = {
      contactName: contactNameOf(user),
      contactTel,
      pictureUrls: [...this.pictureUrls()],
      description: description.trim(),
      deviceInfo: await this.describeDevice(),
    };
    const sent = await this.request.send('提交中...', options => this.http.create(body, undefined, options));
    // Tests the wrapping object, not the answer in it, so an empty answer still counts as sent.
    // After a failure the form keeps its content and can be submitted again.
    if (!sent) return;
    this.hasSent = true;
    const title = '提交成功';
    // Waits until the alert yields its first value; leaving earlier would take the page away
    // behind the message.
    await firstValueFrom(this.windows.alert({ title, message: '我们已经收到您的反馈，感谢您的支持。' }));
    await this.leavePage();
  }

  private async describeDevice(): Promise<string> {
    // Details of the device are optional: if they can't be read, the feedback is sent with blanks
    // in their place.
    const details = await this.device.get().catch(() => undefined);
    const { manufacturer = '', model = '', platform = '', version = '' } = details ?? {};
    // Looks up a name for the model code; without one, the text has a blank there.
    const name = this.platform.getDeviceName(model) ?? '';
    return `设备型号：${manufacturer} ${name} 操作系统：${platform} ${version}`;
  }
}
