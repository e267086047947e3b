import { Component, DestroyRef, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AreaService } from '@app/shared/resources/area.service';
import type { AreaNode } from '@app/shared/resources/records';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';

/** The names of the province, city and district that the user chose. */
export interface ChosenArea {
  province: string;
  city: string;
  area: string;
}

/**
 * Returns the areas below a province or city. For a city without districts, such as 东莞市, these are its towns:
 * the area file lists them below a single district with the name of the city.
 */
function childrenOf({ name, children = [] }: AreaNode): AreaNode[] {
  const [only, ...others] = children;
  return only?.name === name && !others.length && only.children?.length ? only.children : children;
}

/** A sheet in which the user selects province, city and district in turn. It closes after the district. */
@Component({
  selector: 'app-area-picker',
  imports: [ErrorStatusComponent, ThrottleClickDirective],
  templateUrl: './area-picker.component.html',
  styleUrl: './area-picker.component.scss',
  host: { class: 'mvr-sheet' },
})
export class AreaPickerComponent {
  protected readonly close = injectCloseWindow();
  private readonly areas = inject(AreaService);
  private readonly destroyed = inject(DestroyRef);
  protected readonly provinces = signal<readonly AreaNode[] | undefined>(undefined);
  protected readonly isLoading = signal(false);
  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');

  protected readonly placeholders = ['请选择省份', '请选择城市', '请选择区县'];
  protected readonly step = signal(0);
  /** The furthest step that the user has reached: 0 is the province, 1 the city, 2 the district. */
  protected readonly completed = signal(0);
  protected readonly chosen = signal<readonly AreaNode[]>([]);
  protected readonly nodes = computed(() => {
    const step = this.step();
    return step ? childrenOf(this.chosen()[step - 1]) : (this.provinces() ?? []);
  });

  constructor() {
    this.load();
  }

  protected load(): void {
    this.isLoading.set(true);
    this.areas
      .getAllArea()
      .pipe(
        finalize(() => this.isLoading.set(false)),
        takeUntilDestroyed(this.destroyed),
      )
      // `AreaService` logs the error, and the sheet shows a retry button.
      .subscribe({ next: areas => this.provinces.set(areas), error: () => undefined });
  }

  protected goTo(step: number): void {
    this.step.set(step);
    this.list().nativeElement.scrollTop = 0;
  }

  protected choose(node: AreaNode): void {
    const step = this.step();
    if (this.chosen().at(step)?.code === node.code) return;
    const chosen = [...this.chosen().slice(0, step), node];
    this.chosen.set(chosen);
    if (step < this.placeholders.length - 1) {
      this.completed.set(step + 1);
      this.goTo(step + 1);
    } else {
      const [province, city, area] = chosen.map(({ name }) => name);
      void this.close({ province, city, area } satisfies ChosenArea);
    }
  }
}
