import { Component, DestroyRef, effect, inject, input, output, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { first, ignoreElements, merge, timeout } from 'rxjs';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { MapLoadService } from '@app/core/location/map-load.service';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';

const scriptLimit = 10_000;

/** Shown in place of a map that has no place to show, or whose script hasn't loaded yet. Loads the script. */
@Component({
  selector: 'app-map-missing',
  imports: [ErrorStatusComponent],
  template: `
    @if (reason() === 'place') {
      <app-error-status identity="empty" message="暂无酒店位置信息" />
    } @else if (hasFailed()) {
      <app-error-status identity="net_error" showRetry (retry)="loadScript()" />
    } @else {
      <app-error-status identity="loading" />
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: 15% 0 auto;
    }
  `,
})
export class MapMissingComponent {
  private readonly script = inject(MapLoadService);
  private readonly location = inject(GeoLocationService);
  private readonly destroyRef = inject(DestroyRef);

  /** "place": the position of the hotels is unknown. "script": the map script has not loaded. */
  readonly reason = input.required<'place' | 'script'>();
  /** Emits when the map script has loaded. */
  readonly scriptLoaded = output<void>();
  protected readonly hasFailed = signal(false);

  constructor() {
    effect(() => {
      if (this.reason() === 'script') untracked(() => this.loadScript());
    });
  }

  protected loadScript(): void {
    this.hasFailed.set(false);
    // The script may already be loading since the start of the app, so this doesn't wait for the request.
    merge(this.script.h5LoadMapScript().pipe(ignoreElements()), this.location.watchMapIsReady())
      .pipe(first(), timeout(scriptLimit), takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: () => this.scriptLoaded.emit(), error: () => this.hasFailed.set(true) });
  }
}
