import { Injectable, inject } from '@angular/core';
import { RouterService } from './router.service';

@Injectable({ providedIn: 'root' })
export class SwipeGestureService {
  private readonly router = inject(RouterService);

  setSwipeGestureEnabled(enabled: boolean): void {
    if (this.router.routerOutlet) this.router.routerOutlet.swipeGesture = enabled;
  }
}
