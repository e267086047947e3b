/*
 * Provides the template with the employee's record from the session and sends no request of its
 * own. `user` and `travelsForSelf` turn streams of `AuthService` into signals, and
 * `departmentName` is computed from both, so it follows a change in either.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { AuthService } from '@app/core/session/auth.service';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DocNoPipe } from '@app/shared/format/pipes/doc-no.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { ThumbnailPipe } from '@app/shared/format/pipes/thumbnail.pipe';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

/** Shows the record of the signed-in employee, read-only. */
@Component({
  selector: 'app-user-info',
  imports: [
    AsyncPipe,
    DictValuePipe,
    DocNoPipe,
    FormatDatePipe,
    IonContent,
    NamePipe,
    OrderRowComponent,
    ThumbnailPipe,
    TitleBarComponent,
  ],
  templateUrl: './user-info.page.html',
  styleUrl: './user-info.page.scss',
})
export class UserInfoPage {
  private readonly auth = inject(AuthService);
  /**
   * Is `undefined` until the stream emits, which counts as false: up to then, a department in the
   * record is shown.
   */
  private readonly travelsForSelf = toSignal(this.auth.isSk$);

  /**
   * Has no initial value, so readers must cope with `undefined` before the first record arrives.
   * The subscription ends with the page.
   */
  protected readonly user = toSignal(this.auth.loginUserInfo);
  /** Users who always travel for themselves have no department, even if their record names one. */
  protected readonly departmentName = computed(() =>
    this.travelsForSelf() ? undefined : this.user()?.departmentName,
  );
}
