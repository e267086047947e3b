/*
 * Shows the frequent travellers, either to manage them or, if the query parameter `from` is
 * `fill-order`, to select some for a booking. The constructor loads the full list, and a search
 * text makes `list` switch to a second one, so the first keeps its rows meanwhile. Ticks from both
 * lists collect in `chosen`, which `done` hands to `TravellerService` before it goes back. Saved
 * records arrive through `updateTravller$` and are written into both lists and the selection.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AlertService } from '@app/core/feedback/alert.service';
import { RouterService } from '@app/core/navigation/router.service';
import { includesId } from '@app/core/navigation/same-id';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { DeletableRowComponent } from '@app/shared/ui/deletable-row/deletable-row.component';
import { RowDeletions } from '@app/shared/ui/deletable-row/row-deletions';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { FrequentTraveller } from '../../records';
import { TravellerItemComponent } from '../traveller-item/traveller-item.component';
import { injectDeleteTraveller, injectTravellerList } from '../traveller-list';
import { TravellerService } from '../traveller.service';

@Component({
  selector: 'app-frequent-traveller-list',
  imports: [
    DeletableRowComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    MovingRowsDirective,
    NamePipe,
    OrvoSearchBarComponent,
    PagedListComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravellerItemComponent,
  ],
  templateUrl: './frequent-traveller-list.page.html',
  styleUrl: './frequent-traveller-list.page.scss',
})
export class FrequentTravellerListPage {
  private readonly service = inject(TravellerService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  /**
   * A snapshot: the fields below are worked out once, when the page is created, and don't follow
   * later changes of the URL.
   */
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;

  protected readonly isSelecting = this.params['from'] === 'fill-order';
  /**
   * Query parameters arrive as text, so any non-empty value turns this on.
   */
  protected readonly isFlight = !!this.params['isFlight'];
  private readonly maxSelect = Number(this.params['maxSelect'] ?? 100);
  /**
   * A parameter that occurs once is a string, and a repeated one is an array. `flat` gives all
   * cases the same shape: `a` becomes `['a']`, `['a', 'b']` stays as it is, and a missing
   * parameter gives an empty array.
   */
  private readonly ignoredIds: readonly string[] = [this.params['ignoreIds'] ?? []].flat();

  private readonly travellers = injectTravellerList(id => this.isHidden(id));
  private readonly searchResults = injectTravellerList(id => this.isHidden(id));
  /**
   * Saving and deleting go through both lists, since a traveller can have a row in each.
   */
  private readonly lists = [this.travellers, this.searchResults];
  protected readonly deletions = new RowDeletions();
  protected readonly askToDelete = injectDeleteTraveller(this.lists, this.deletions);
  protected readonly isSearching = signal(false);
  protected readonly list = computed(() => (this.isSearching() ? this.searchResults : this.travellers));
  protected readonly emptyText = computed(() => {
    // The travellers who are already in the booking exist, but are hidden.
    if (this.isSelecting) return '没有可选的旅客';
    return this.isSearching() ? '没有找到这位旅客' : '还没有常用旅客';
  });
  /** The selected travellers, in the order in which the user selected them. */
  protected readonly chosen = signal<readonly FrequentTraveller[]>([]);
  protected readonly chosenIds = computed(() => this.chosen().map(({ id }) => id));

  constructor() {
    // `takeUntilDestroyed` without an argument needs an injection context, so this subscription
    // has to be made in the constructor or a field initializer.
    this.service.updateTravller$.pipe(takeUntilDestroyed()).subscribe(saved => this.show(saved));
    this.travellers.search();
  }

  protected search(text = ''): void {
    // An empty text brings back the rows that `travellers` has already loaded, without a new
    // request for them.
    this.isSearching.set(!!text);
    if (text) this.searchResults.search(text);
    else this.searchResults.clear();
  }

  protected add(): void {
    void this.router.push('traveller-editor', { queryParams: { isAdd: true } });
  }

  protected edit({ id }: FrequentTraveller): void {
    void this.router.push('traveller-editor', { queryParams: { id } });
  }

  protected tick(traveller: FrequentTraveller, isTicked: boolean): void {
    // Removes the traveller before adding it again, so a repeated tick can't create a duplicate.
    // It moves the traveller to the end instead: ticking `a` in `[a, b]` gives `[b, a]`. Comparing
    // ids rather than objects also works if a list has been reloaded with new objects.
    this.chosen.update(chosen => [
      ...chosen.filter(({ id }) => id !== traveller.id),
      ...(isTicked ? [traveller] : []),
    ]);
  }

  protected done(): void {
    const chosen = [...this.chosen()];
    if (!chosen.length) return;
    // The limit is checked here and not in `tick`, so the user can tick more travellers than
    // allowed and is told on confirming. With a limit of 2, two travellers pass and three bring up
    // the alert, which leaves the page and the selection as they are.
    if (chosen.length > this.maxSelect) {
      void this.alert.showAlertWithSingleButton({ title: `最多可选${this.maxSelect}人` });
      return;
    }
    this.service.updateFrequentTraveller(chosen);
    void this.router.back();
  }

  private isHidden(id = ''): boolean {
    // Hides travellers who are already in the booking. If the user has opened the page to manage travellers,
    // there is no booking, and the page shows all of them.
    return (
      this.isSelecting && (this.service.addedTravllerIds.includes(id) || includesId(this.ignoredIds, id))
    );
  }

  /** Replaces the traveller's row after an edit, or adds a new traveller at the top. */
  private show(saved: FrequentTraveller): void {
    const isSame = ({ id }: FrequentTraveller) => id === saved.id;
    // Must be worked out before the loop. Otherwise, adding a new traveller to the first list
    // would make it look known, and the second list would miss it. Known in one list is enough: if
    // `a` is in the full list but not in the search results, its row is replaced in the former and
    // the latter stays without it.
    const isKnown = this.lists.some(list => list.rows().some(isSame));
    for (const list of this.lists) {
      list.update(rows => (isKnown ? rows.map(row => (isSame(row) ? saved : row)) : [saved, ...rows]));
    }
    // Keeps the selection's order and adds nobody. `checked` is set again because the saved record
    // replaces the one that the tick had marked, and `TravellerItemComponent` falls back to that
    // property.
    this.chosen.update(chosen => chosen.map(one => (isSame(one) ? { ...saved, checked: true } : one)));
  }
}
