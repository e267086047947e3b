import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { VerificationCodeResult } from '@app/auth/records';
import type { LeaveConfirming } from '@app/core/navigation/guards';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { MobileEncryptPipe } from '@app/shared/format/pipes/mobile-encrypt.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import { SmsCodeButtonComponent } from '@app/shared/ui/sms-code-btn/sms-code-button.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { DeleteConfirmService } from './delete-confirm.service';

/** Verifies the user, deletes the account, and then opens the sign-in page. */
@Component({
  selector: 'app-delete-confirm',
  imports: [
    CustomBackButtonComponent,
    FormsModule,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    MobileEncryptPipe,
    OrvoInputComponent,
    SmsCodeButtonComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './delete-confirm.component.html',
  styleUrl: './delete-confirm.component.scss',
  providers: [DeleteConfirmService],
})
export class DeleteConfirmComponent implements LeaveConfirming {
  private readonly service = inject(DeleteConfirmService);
  private readonly gesture = inject(SwipeGestureService);
  private readonly destroyRef = inject(DestroyRef);
  private hasLeft = false;

  protected readonly step = toSignal(this.service.currentStep, { requireSync: true });
  protected readonly mobile = toSignal(this.service.confirmMobile);
  protected readonly code = signal('');
  protected readonly codeResult = signal<VerificationCodeResult | undefined>(undefined);
  protected readonly useDefaultBack = computed(() => this.step() !== 'done');

  constructor() {
    // After the account was deleted, the user can't swipe back: the page before shows the settings of that
    // account.
    this.service.currentStep
      .pipe(takeUntilDestroyed())
      .subscribe(step => this.gesture.setSwipeGestureEnabled(step !== 'done'));
    this.destroyRef.onDestroy(() => this.gesture.setSwipeGestureEnabled(true));
  }

  /**
   * Returns whether the user may leave the page; `LeaveConfirmGuard` calls it. After the account was deleted,
   * it opens the sign-in page instead of the page before.
   */
  leaveConfirm(): boolean {
    if (this.useDefaultBack() || this.hasLeft) return true;
    this.logOut();
    return false;
  }

  protected sendSms(mobile: string): void {
    this.service
      .sendSms(mobile)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // Pass a copy: the button for the SMS code starts its countdown only when it gets a new object.
        next: result => this.codeResult.set({ ...result }),
        error: () => this.codeResult.set({ coolDownTime: 0 }),
      });
  }

  protected checkCode(mobile: string): void {
    void this.service.checkSmsCode(mobile, this.code());
  }

  protected deleteAccount(): void {
    void this.service.deleteAccount();
  }

  protected logOut(): void {
    this.hasLeft = true;
    this.service.logOut();
  }
}
