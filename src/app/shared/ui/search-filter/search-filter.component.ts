/*
 * Lets the user tick options group by group and hands the groups back when the user confirms. Each
 * new `filterSource` sets up the list again and keeps the open group if it still exists. Every
 * change of a tick ends in `updateSelectedContent`, which derives the flags of the groups and the
 * list of selected options from the items. The items are thus the only source of truth, and code
 * that changes them must call that method afterwards.
 */
import { AsyncPipe } from '@angular/common';
import {
  ChangeDetectorRef,
  Component,
  ElementRef,
  effect,
  inject,
  input,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeCircle } from 'ionicons/icons';
import { BehaviorSubject } from 'rxjs';
import { FilterName } from '@app/core/constants';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirlineImgPipe } from '@app/shared/format/pipes/airline-img.pipe';
import { SearchFilterGroup, SearchFilterItem } from '@app/shared/format/search-filter-types';

/**
 * The filters of a result list. Selected options are stored directly in the objects of `filterSource`.
 * Angular doesn't notice such changes, so the component updates its view itself.
 */
@Component({
  selector: 'app-search-filter',
  imports: [AirlineImgPipe, AsyncPipe, IonIcon, ThrottleClickDirective],
  templateUrl: './search-filter.component.html',
  styleUrl: './search-filter.component.scss',
})
export class SearchFilterComponent {
  readonly filterSource = input<SearchFilterGroup[] | null>([]);
  readonly startFilter = output<SearchFilterGroup[]>();
  readonly cancelFilter = output<void>();

  sourceList: SearchFilterGroup[] = [];
  currentFilter?: SearchFilterGroup;
  /**
   * Holds null instead of an empty array when no option limits the results.
   */
  private readonly selected = new BehaviorSubject<SearchFilterItem[] | null>(null);
  readonly selectedFilterItems$ = this.selected.asObservable();

  protected readonly airlineGroup = FilterName.airline;
  private readonly view = inject(ChangeDetectorRef);
  private readonly windows = inject(PopWindowService);
  private readonly items = viewChild<ElementRef<HTMLElement>>('items');

  constructor() {
    addIcons({ closeCircle });
    effect(() => {
      this.filterSource();
      // Setting up also reads the `items` view query. Without `untracked`, the effect would run
      // again when that element appears.
      untracked(() => this.setupFilter());
    });
  }

  setupFilter(): void {
    // Copies only the array. The groups and items remain the objects of the page, so ticks and
    // flags are written into them.
    this.sourceList = [...(this.filterSource() ?? [])];
    const shownName = this.currentFilter?.filterName;
    // Compares names, since a renewed list may contain new objects for the same groups. If the
    // open group is gone, the first one opens; with an empty list, none does.
    this.switchFilter(this.sourceList.find(group => group.filterName === shownName) ?? this.sourceList[0]);
    this.updateSelectedContent();
  }

  switchFilter(group?: SearchFilterGroup): void {
    for (const other of this.sourceList) other.isActived = other === group;
    const items = this.items()?.nativeElement;
    // Must run before `currentFilter` is replaced, or the names would always be equal. A renewed
    // group of the same name keeps its scroll position.
    if (items && group?.filterName !== this.currentFilter?.filterName) items.scrollTop = 0;
    this.currentFilter = group;
    this.view.markForCheck();
  }

  /**
   * Expects an item of the open group, with `isFirst` set for the item at index 0. With the items
   * [不限, CA, MU], tapping CA changes the ticks from [1, 0, 0] to [0, 1, 0]. Tapping CA again would
   * leave [0, 0, 0], so the first item is ticked and the result is [1, 0, 0].
   */
  selectFilterItem(item: SearchFilterItem, isFirst: boolean): void {
    const items = this.currentFilter?.items ?? [];
    item.isSelected = isFirst || !item.isSelected;
    if (isFirst) {
      for (const other of items) other.isSelected = other === item;
    } else if (item.isSelected) {
      items[0].isSelected = false;
    } else if (!items.some(other => other.isSelected)) {
      items[0].isSelected = true;
    }
    this.updateSelectedContent();
  }

  /**
   * Works for an item of any group, not just the open one, and therefore leaves the no-limit item
   * alone. A group without ticks limits nothing either.
   */
  unSelectItem(item: SearchFilterItem): void {
    item.isSelected = false;
    this.updateSelectedContent();
  }

  clearFiltersAction(): void {
    for (const group of this.sourceList) {
      for (const item of group.items) item.isSelected = false;
    }
    this.switchFilter(this.sourceList[0]);
    this.updateSelectedContent();
  }

  sendFilterAction(): void {
    // The groups go out twice: to a parent that listens to the output, and as the result of the
    // window. They include the groups without a selection.
    this.startFilter.emit(this.sourceList);
    void this.windows.dismiss({ data: { filters: this.sourceList, action: 'done' } });
  }

  cancelFilterAction(): void {
    this.cancelFilter.emit();
    void this.windows.dismiss({ data: { action: 'cancel' } });
  }

  getSelectedFilterItems(): SearchFilterItem[] {
    return this.sourceList.flatMap(limitsOf);
  }

  updateSelectedContent(): void {
    // A group counts as selected only if it limits the results, so a ticked no-limit item gives
    // false.
    for (const group of this.sourceList) group.isSelected = limitsOf(group).length > 0;
    const items = this.getSelectedFilterItems();
    this.selected.next(items.length ? items : null);
    this.view.markForCheck();
  }
}

// Returns the selected options of a filter. Leaves out the filter's first option, which means "no limit".
function limitsOf(group: SearchFilterGroup): SearchFilterItem[] {
  // An item without a key is left out too, even if it is ticked.
  return group.items.slice(1).filter(item => item.isSelected && item.keyValue.key);
}
