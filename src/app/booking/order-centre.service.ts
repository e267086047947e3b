import { Injectable, inject } from '@angular/core';
import { NEVER, type Observable, concat, firstValueFrom, map } from 'rxjs';
import { getHomeTabPath } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { takeUntilUserChange } from '@app/core/session/user-state';

/** For products whose pages serve both lines: where the orders of this user are. */
@Injectable({ providedIn: 'root' })
export class OrderCentreService {
  private readonly router = inject(RouterService);
  private readonly untilUserChange = takeUntilUserChange();

  readonly home$: Observable<string> = inject(AuthService).corpType$.pipe(map(getHomeTabPath));
  readonly address$: Observable<string> = this.home$.pipe(map(home => `${home}/orders`));

  /**
   * `segment` names the product's orders in addresses, as "hotel-detail" does. Never answers once the login has ended:
   * the next user would be led to this order.
   */
  async urlOf(detailPath: string, orderId: string): Promise<string> {
    const address$ = concat(this.address$.pipe(this.untilUserChange()), NEVER);
    return `${await firstValueFrom(address$)}/${detailPath}/${orderId}`;
  }

  /** The order becomes the first page. */
  async openOrder(detailPath: string, orderId: string): Promise<boolean> {
    return this.router.navigateRoot(await this.urlOf(detailPath, orderId));
  }
}
