import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { Subject, merge, throttleTime } from 'rxjs';
import { reloadOnReturn } from '@app/core/navigation/reload-on-return';
import { AuthService } from '@app/core/session/auth.service';
import { AuditTaskListComponent } from './audit-task-list/audit-task-list.component';
import { BasicInfoComponent } from './basic-info/basic-info.component';
import { HomeBannerComponent } from './home-banner/home-banner.component';
import { ProductButtonsComponent } from './product-buttons/product-buttons.component';

@Component({
  selector: 'app-home',
  imports: [
    AuditTaskListComponent,
    BasicInfoComponent,
    HomeBannerComponent,
    IonContent,
    ProductButtonsComponent,
  ],
  template: `
    <ion-content>
      <app-home-banner />
      <app-product-buttons />
      <app-basic-info [refresh]="homeRefresh" (failed)="refreshedAt = 0" />
      @if (isSk() === false) {
        <app-audit-task-list [refresh]="homeRefresh" [isHomeShown]="isShown" (failed)="refreshedAt = 0" />
      }
    </ion-content>
  `,
  styleUrl: './home-page.component.scss',
})
export class HomePageComponent {
  private readonly auth = inject(AuthService);
  private readonly returns = new Subject<void>();
  private hasEntered = false;
  protected readonly isShown = signal(false);

  protected readonly isSk = toSignal(this.auth.isSk$);
  /** Emits when the sections of the home page must load their data again. */
  protected readonly homeRefresh = new Subject<boolean>();
  protected refreshedAt = Date.now();

  constructor() {
    // Throttled one by one: a return must load the cards even if the employee's record has just arrived.
    merge(this.auth.loginUserInfo.pipe(throttleTime(1000)), this.returns.pipe(throttleTime(1000)))
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.refresh());
    reloadOnReturn({ reload: () => this.refresh(), loadedAt: () => this.refreshedAt });
  }

  /**
   * Reload when the user comes back: they may have paid orders or decided travel approvals on other pages.
   */
  ionViewWillEnter(): void {
    if (this.hasEntered) this.returns.next();
    this.hasEntered = true;
    this.isShown.set(true);
  }

  ionViewWillLeave(): void {
    this.isShown.set(false);
  }

  private refresh(): void {
    this.refreshedAt = Date.now();
    this.homeRefresh.next(true);
  }
}
