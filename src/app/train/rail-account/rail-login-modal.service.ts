import { Injectable, inject } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { reportLoadFailure } from '@app/core/feedback/reload-offer';
import { ModalBaseComponent } from '@app/shared/ui/modal-base/modal-base.component';

/** Opens the login page for a 12306 account in a modal. */
@Injectable({ providedIn: 'root' })
export class RailLoginModalService {
  private readonly windows = inject(PopWindowService);

  /** Returns true if the user has logged in, or has asked customer service to buy the tickets. */
  async open(loginUsername?: string): Promise<boolean> {
    const { TrainAccountLoginPage } = await reportLoadFailure(
      import('./account-login/train-account-login.page'),
    );
    const { data } = await this.windows.show<{ loginSuccess?: boolean }>(
      {
        component: ModalBaseComponent,
        componentProps: {
          rootPage: TrainAccountLoginPage,
          rootParams: loginUsername ? { options: { loginUsername } } : undefined,
        },
      },
      false,
    );
    return !!data?.loginSuccess;
  }
}
