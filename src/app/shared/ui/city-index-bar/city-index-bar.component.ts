import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  contentChild,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
  TemplateRef,
  viewChild,
} from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { GridSelectComponent } from '../grid-select/grid-select.component';
import { CityIndexItem, groupCities, RowPositions } from './city-groups';
import { CityIndexBarItemDirective } from './city-index-bar-item.directive';

/**
 * How many rows are rendered above and below the visible ones, so that no gap appears during fast scrolling.
 */
const spareRows = 10;

/**
 * A list of cities, airports or stations with a letter index. Recent selections and popular cities are shown
 * at the top.
 */
@Component({
  selector: 'app-city-index-bar',
  imports: [GridSelectComponent, NgTemplateOutlet, ThrottleClickDirective],
  templateUrl: './city-index-bar.component.html',
  styleUrl: './city-index-bar.component.scss',
})
export class CityIndexBarComponent {
  readonly historySelectList = input<readonly CityIndexItem[]>([]);
  readonly hotCityList = input<readonly CityIndexItem[]>([]);
  readonly cityList = input<readonly CityIndexItem[]>([]);
  readonly select = output<CityIndexItem>();
  readonly selectHistory = output<CityIndexItem>();
  readonly selectHot = output<CityIndexItem>();
  readonly selectCity = output<CityIndexItem>();

  protected readonly itemTemplate = contentChild(CityIndexBarItemDirective, { read: TemplateRef });
  protected readonly groups = computed(() => groupCities(this.cityList()));

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly index = viewChild.required<ElementRef<HTMLElement>>('index');
  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');

  private readonly rowHeight = signal(48);
  private readonly positions = computed(
    () => new RowPositions(this.cityList().length, this.groups().keysMap, this.rowHeight()),
  );
  private readonly firstInView = signal(0);
  protected readonly rows = computed(() => {
    const cities = this.cityList();
    const first = Math.max(0, Math.min(this.firstInView(), cities.length - 1) - spareRows);
    const inView = Math.ceil(window.innerHeight / this.rowHeight());
    const end = Math.min(cities.length, first + inView + 2 * spareRows);
    return {
      first,
      cities: cities.slice(first, end).map((city, offset) => ({
        city,
        header: this.groups().keysMap.get(first + offset),
      })),
      above: this.positions().topOf(first),
      below: this.positions().topOf(cities.length) - this.positions().topOf(end),
    };
  });

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      // Follow the scroll position. A listener in the template would let Angular check the whole page for
      // changes at each scroll event.
      const update = () => this.updateView();
      this.host.addEventListener('scroll', update, { passive: true });
      destroyed.onDestroy(() => this.host.removeEventListener('scroll', update));
    });
    afterRenderEffect(() => {
      if (this.cityList().length) this.measureRow();
    });
  }

  protected choose(item: CityIndexItem, section: 'selectHistory' | 'selectHot' | 'selectCity'): void {
    this.select.emit(item);
    this[section].emit(item);
  }

  protected jumpTo(key: string): void {
    const row = this.groups().indexMap.get(key) ?? 0;
    this.measureRow();
    this.host.scrollTop = this.listTop() + this.positions().topOf(row);
    this.updateView();
    afterNextRender(() => this.focusRow(row), { injector: this.injector });
  }

  /**
   * Moves the focus to a row after a tap on its letter, so that keyboard and screen reader users continue
   * there.
   */
  private focusRow(row: number): void {
    const cities = this.list().nativeElement.querySelectorAll<HTMLElement>('.city');
    cities[row - this.rows().first]?.focus({ preventScroll: true });
  }

  /** The scroll position at which the first row is right below the letter index. */
  private listTop(): number {
    return this.list().nativeElement.offsetTop - this.index().nativeElement.offsetHeight;
  }

  private updateView(): void {
    this.firstInView.set(this.positions().rowAt(this.host.scrollTop - this.listTop()));
  }

  /**
   * Reads the height of a row, which depends on the page's template. While the page is hidden, there is no
   * height to read, and the last one stays.
   */
  private measureRow(): void {
    const height = this.list().nativeElement.querySelector<HTMLElement>('.city')?.offsetHeight;
    if (height) this.rowHeight.set(height);
  }
}
