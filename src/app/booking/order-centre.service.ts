import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { getHomeTabPath } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';

/** For products whose pages serve both lines: where the orders of this user are. */
@Injectable({ providedIn: 'root' })
export class OrderCentreService {
  private readonly router = inject(RouterService);

  readonly home$: Observable<string> = inject(AuthService).corpType$.pipe(map(getHomeTabPath));
  readonly address$: Observable<string> = this.home$.pipe(map(home => `${home}/orders`));

  /** `segment` names the product's orders in addresses, as "hotel-detail" does. */
  async addressOf(segment: string, orderId: string): Promise<string> {
    return `${await firstValueFrom(this.address$)}/${segment}/${orderId}`;
  }

  /** The order becomes the first page. */
  async openOrder(segment: string, orderId: string): Promise<void> {
    await this.router.navigateRoot(await this.addressOf(segment, orderId));
  }
}
