/*
 * Lets the user switch between domestic and international hotels, as far as the user's rank
 * allows. On creation it checks the rank and selects the first allowed kind; if the check fails,
 * it stores an error status instead. The tabs and the choice of form follow from the selected kind
 * through computed signals. Selecting international hotels also triggers the import of their form.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, type Type, computed, effect, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom, take } from 'rxjs';
import { OrderProductType, organisationTypes } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { errorStatusOf } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { ProductPermissionsRankService } from '@app/policy/rank/product-permissions-rank.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelSearchFormComponent } from '../search-form/hotel-search-form.component';

type HotelKind = 'Hotel' | 'IntHotel';

/**
 * The order matters: `choose` receives an index into this list and looks up the result of the rank
 * check, which was requested in the same order, at that index.
 */
const kinds: readonly { type: HotelKind; tab: string; name: string }[] = [
  { type: OrderProductType.hotel, tab: '国内', name: ' 国内' },
  { type: OrderProductType.intHotel, tab: '国际·港澳台', name: '国际' },
];

@Component({
  selector: 'app-hotel-home',
  imports: [
    CustomBackButtonComponent,
    ErrorStatusComponent,
    HotelSearchFormComponent,
    IonContent,
    NgComponentOutlet,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './hotel-home.page.html',
  styleUrl: './hotel-home.page.scss',
})
export class HotelHomePage {
  private readonly ranks = inject(ProductPermissionsRankService);
  private readonly alert = inject(AlertService);
  private readonly router = inject(RouterService);

  /**
   * Only the first answer counts, because of `take(1)`; until it arrives the value is true.
   */
  protected readonly isTmc = toSignal(inject(AuthService).checkTypes(organisationTypes).pipe(take(1)), {
    initialValue: true,
  });
  /**
   * Whether the user's rank allows domestic and international hotels. Undefined until the rank has loaded.
   */
  private readonly available = signal<readonly boolean[] | undefined>(undefined);
  /**
   * Undefined until the rank check succeeds, and also afterwards if the rank allows neither kind.
   * `isHotel` and `isAbroad` are then both false.
   */
  private readonly selected = signal<HotelKind | undefined>(undefined);
  /**
   * Empty while there is no failure; each new check clears it first.
   */
  protected readonly failure = signal('');
  protected readonly isHotel = computed(() => this.selected() === 'Hotel');
  protected readonly isAbroad = computed(() => this.selected() === 'IntHotel');
  protected readonly hotelTypeList = computed(() =>
    kinds.map(kind => ({ ...kind, isSelected: kind.type === this.selected() })),
  );

  /** The form of international hotels is loaded on demand. */
  protected readonly abroadForm = signal<Type<unknown> | null>(null);

  constructor() {
    // An effect covers both ways to get here, a tap on the tab and the preselection by
    // `checkRank`. Coming back later doesn't download the form again, as a module that has been
    // imported is reused.
    effect(() => {
      if (this.isAbroad()) void this.loadAbroadForm();
    });
    void this.checkRank();
  }

  private async loadAbroadForm(): Promise<void> {
    const { IntHotelSearchFormComponent } =
      await import('@app/int-hotel/search/search-form/int-hotel-search-form.component');
    this.abroadForm.set(IntHotelSearchFormComponent);
  }

  protected goBack(): void {
    void this.router.back(true);
  }

  /**
   * Switches between domestic and international hotels. Waits for the user's rank, which may not allow both.
   */
  protected async choose(index: number): Promise<void> {
    const { type, name } = kinds[index];
    if (type === this.selected()) return;
    // Runs the check again if it failed or hasn't finished. It also preselects the first allowed
    // kind, which the code below then replaces with the tapped one if that is allowed.
    if (!this.available()) await this.checkRank();
    const available = this.available();
    // Still undefined means that the check failed. `failure` already holds the status, so no alert
    // is shown on top.
    if (!available) return;
    // If the rank gives true, false, a tap on the second tab skips this line: the selection stays
    // on domestic hotels and the alert explains why.
    if (available[index]) return this.selected.set(type);
    void this.alert.showAlertWithSingleButton({
      title: '温馨提示',
      message: `公司尚未开通${name}酒店预订，请联系公司差旅管理员`,
    });
  }

  /**
   * Catches its own errors, so callers can await or ignore it without handling a rejection; they
   * see a failed first check by `available` still being undefined.
   */
  protected async checkRank(): Promise<void> {
    this.failure.set('');
    try {
      const available = await firstValueFrom(this.ranks.checkBizTypes(kinds.map(({ type }) => type)));
      this.available.set(available);
      // A result of false, true selects `IntHotel`; with true, true the first entry wins and
      // `Hotel` is selected.
      this.selected.set(kinds.find((_kind, index) => available[index])?.type);
    } catch (error) {
      this.failure.set(errorStatusOf(error));
    }
  }
}
