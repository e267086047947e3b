import { Injectable, inject } from '@angular/core';
import { NEVER, type Observable, concat, firstValueFrom, map } from 'rxjs';
import { getHomeTabPath } from '@app/core/constants';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { takeUntilUserChange } from '@app/core/session/user-state';

/** URLs of the order list and of single orders. They differ between corporate and government users. */
@Injectable({ providedIn: 'root' })
export class OrderCentreService {
  private readonly router = inject(RouterService);
  private readonly untilUserChange = takeUntilUserChange();

  readonly home$: Observable<string> = inject(AuthService).corpType$.pipe(map(getHomeTabPath));
  readonly url$: Observable<string> = this.home$.pipe(map(home => `${home}/orders`));

  /**
   * Returns the URL of an order's detail page. `detailPath` is a path part such as "hotel-detail". The URL
   * starts differently for corporate and government users, so the method waits until the user's record has
   * loaded. If the user signs out or switches the identity during this wait, the promise never resolves, so
   * that the next user doesn't get to this order.
   */
  async urlOf(detailPath: string, orderId: string): Promise<string> {
    const url$ = concat(this.url$.pipe(this.untilUserChange()), NEVER);
    return `${await firstValueFrom(url$)}/${detailPath}/${orderId}`;
  }

  /** Opens the order as the first page of the stack: "back" doesn't return to the booking form. */
  async openOrder(detailPath: string, orderId: string): Promise<boolean> {
    return this.router.navigateRoot(await this.urlOf(detailPath, orderId));
  }
}
