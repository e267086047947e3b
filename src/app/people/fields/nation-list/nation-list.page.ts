/*
 * Lets the user pick a country from a list with search, letter headings, a history and common
 * choices. The dictionary's countries and the stored history load independently into signals, and
 * the rows, blocks and letters are all derived from these and the keyword. A choice is sent
 * through `NationSelectService`, added to the stored history, and followed by going back.
 */
import { Component, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { take, tap } from 'rxjs';
import { RecentPickKeys } from '@app/core/constants/cache-keys';
import { LoadingService } from '@app/core/feedback/loading.service';
import { RouterService } from '@app/core/navigation/router.service';
import { StorageService } from '@app/core/session/storage.service';
import { DefaultNationalities } from '@app/shared/format/documents/default-nationalities';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { Country, NationSelectService } from '../nation-select.service';
import { findCountries, headerOf, remember } from './countries';

const shownHistory = 9;

@Component({
  selector: 'app-nation-list',
  imports: [
    CustomBackButtonComponent,
    ErrorStatusComponent,
    IonContent,
    IonHeader,
    IonToolbar,
    OrvoSearchBarComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './nation-list.page.html',
  styleUrl: './nation-list.page.scss',
})
export class NationListPage {
  private readonly nations = inject(NationSelectService);
  private readonly storage = inject(StorageService);
  private readonly router = inject(RouterService);
  private readonly content = viewChild.required(IonContent);
  private readonly page = viewChild.required<ElementRef<HTMLElement>>('page');

  /**
   * Undefined until the dictionary answers, which `errorStatus` tells apart from a search without
   * results.
   */
  private readonly countries = toSignal(this.loadCountries());
  private readonly stored = signal<readonly Country[]>([]);
  protected readonly keyword = signal('');
  /** The letter to which the finger on the letter index has last scrolled the list. */
  protected lastEntry = '';

  /**
   * Headings depend on the neighbouring row, so they are worked out after filtering and sorting. A
   * search shows none, which also empties `letters`.
   */
  protected readonly rows = computed(() => {
    const found = findCountries(this.countries() ?? [], this.keyword());
    return found.map((country, index) => ({
      country,
      header: this.keyword() ? '' : headerOf(found, index),
    }));
  });
  protected readonly errorStatus = computed(() => {
    if (!this.countries()) return 'loading';
    return this.rows().length ? '' : 'searchNotFound';
  });
  /**
   * Filters before cutting, so that a stored country the dictionary no longer has doesn't use up
   * one of the nine places.
   */
  protected readonly history = computed(() => this.known(this.stored()).slice(0, shownHistory));
  protected readonly frequent = computed(() => this.known(DefaultNationalities));
  /**
   * Both blocks disappear during a search, and a block without countries is left out.
   */
  protected readonly blocks = computed(() =>
    [
      { id: 'history', title: '历史选择', entry: '历史', countries: this.history() },
      { id: 'frequent', title: '常用国家/地区', entry: '热门', countries: this.frequent() },
    ].filter(({ countries }) => countries.length && !this.keyword()),
  );
  protected readonly letters = computed(() =>
    this.rows()
      .map(({ header }) => header)
      .filter(Boolean),
  );

  /**
   * The history may arrive before or after the countries. `history` depends on both signals, so
   * either order gives the same result.
   */
  constructor() {
    void this.storage
      .getValue<Country[]>(RecentPickKeys.nationality)
      .then(stored => this.stored.set(stored ?? []));
  }

  protected scrollTo(id: string): void {
    const target = this.page().nativeElement.querySelector<HTMLElement>(`[data-index="${id}"]`);
    if (!target) return;
    void this.content().scrollToPoint(0, target.offsetTop);
    // Moves the focus to the first country below the chosen letter, so that keyboard and screen reader users
    // continue there.
    const first = target.querySelector('button') ?? (target.nextElementSibling as HTMLElement | null);
    // Without `preventScroll` the browser would scroll to the focused button itself and disturb
    // the scrolling started above.
    first?.focus({ preventScroll: true });
  }

  /**
   * When the user drags a finger over the letter index, the list scrolls to each letter at the finger's height.
   * The bar is narrow, so the finger may leave it sideways.
   */
  protected slideTo({ buttons, clientY }: PointerEvent, letterBar: HTMLElement): void {
    // Looks up the element one pixel inside the bar's left edge, at the finger's height, so the
    // finger's own horizontal position doesn't matter. `buttons` is 0 when nothing is pressed, and
    // then nothing scrolls. Comparing with `lastEntry` avoids a new scroll for each small movement
    // within the same letter.
    const { left } = letterBar.getBoundingClientRect();
    const entry = buttons && document.elementFromPoint(left + 1, clientY)?.closest('nav button')?.textContent;
    if (entry && entry !== this.lastEntry) this.scrollTo((this.lastEntry = entry));
  }

  protected choose(country: Country): void {
    if (!country.nameCn) return;
    // The service doesn't replay a selection, so the page that wants it must already be
    // subscribed.
    this.nations.select(country);
    // Saves the shown history, not the raw stored one. With nine countries shown, a new one makes
    // ten in storage, and the next visit cuts off the tenth.
    void this.storage.saveValue(RecentPickKeys.nationality, remember(this.history(), country));
    void this.router.back();
  }

  /**
   * Keeps the order and the objects of the given list and uses the dictionary only to check codes.
   * Until the dictionary has loaded, the result is empty.
   */
  private known(countries: readonly Country[]): readonly Country[] {
    return countries.filter(({ code }) => this.countries()?.some(country => country.code === code));
  }

  /**
   * Calls `inject`, so it must run while the page is being constructed, as it does from the
   * initialiser of `countries`.
   */
  private loadCountries() {
    const loading = inject(LoadingService);
    return inject(DictionaryService)
      .getDictItemsAsync('Country')
      .pipe(
        take(1),
        tap(() => void loading.dismiss()),
      );
  }
}
