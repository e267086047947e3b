/*
 * Turns a registration into a running session: it requests the new role, switches the stored
 * session to the returned employee token, and opens the tabs.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { AccountRegisterHttpService } from './account-register-http.service';
import type { RegisterScene } from './records';

/** Registers a personal membership for an account that belongs to no organisation, and signs the user in. */
@Injectable({ providedIn: 'root' })
export class PersonalMembershipService {
  private readonly http = inject(AccountRegisterHttpService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly logger = getLogger('PersonalMembershipService');
  /**
   * The service is a single instance for the whole app, so this flag blocks a second registration
   * from any page, not just from the same button.
   */
  private isBusy = false;

  async register(registerScene: RegisterScene): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      const request = this.http.registerRole({ registerScene });
      const { employeeToken } = await firstValueFrom(this.loading.cover('注册中···', request));
      // Must finish before the navigation, so that the tabs start with the new identity.
      await this.storage.switchEmployee(employeeToken);
      await this.router.navigateRoot('tabs');
    } catch (error) {
      // Also receives failures of the switch and the navigation. The promise of `register` then
      // still resolves, so callers can't tell from it whether the registration worked.
      BusinessErrorHandler.handleError(error, 'registerRole', this.logger, false, true);
    } finally {
      this.isBusy = false;
    }
  }
}
