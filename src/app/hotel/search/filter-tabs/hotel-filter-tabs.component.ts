import { Component, ElementRef, inject, input, model, signal } from '@angular/core';

export interface HotelListFilterTab {
  default: string;
  /** The user's current choice in this filter. A tab with a choice is highlighted. */
  desc?: string;
}

/**
 * The filter tabs of a hotel list. The page shows the panel of the open filter below them:
 *
 *     <app-hotel-filter-tabs #tabs [tabs]="filters()" [(current)]="openFilter" />
 *     <app-slide-cover direction="top" [top]="tabs.bottom()" [isShowCotent]="openFilter() >= 0" …>
 */
@Component({
  selector: 'app-hotel-filter-tabs',
  template: `
    @for (tab of tabs(); track $index) {
      <button
        type="button"
        [class.chosen]="tab.desc"
        [class.long]="tab.desc && tab.desc.length > 4"
        [attr.aria-expanded]="$index === current()"
        (click)="onFilterTypeChange($index)"
      >
        <span>{{ tab.desc || tab.default }}</span>
      </button>
    }
    <ng-content />
  `,
  styleUrl: './hotel-filter-tabs.component.scss',
})
export class HotelFilterTabsComponent {
  readonly tabs = input.required<readonly HotelListFilterTab[]>();
  /** The index of the open filter; -1 if all are closed. */
  readonly current = model(-1);
  /** The lower edge of the tabs, where the filter panel starts, in px from the top of the page. */
  readonly bottom = signal(0);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected onFilterTypeChange(index: number): void {
    const page = this.host.closest('.ion-page')?.getBoundingClientRect();
    this.bottom.set(Math.round(this.host.getBoundingClientRect().bottom - (page?.top ?? 0)));
    this.current.update(open => (open === index ? -1 : index));
  }
}
