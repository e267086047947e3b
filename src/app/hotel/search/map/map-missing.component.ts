import { Component, inject, input, output } from '@angular/core';
import { catchError, first, of, switchMap, timeout } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { MapLoadService } from '@app/core/location/map-load.service';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';

const scriptLimit = 10_000;

/** The placeholder of a map that can't be shown, with the reason. */
@Component({
  selector: 'app-map-missing',
  imports: [ErrorStatusComponent],
  template: `
    @if (reason() === 'place') {
      <app-error-status identity="empty" message="暂无酒店位置信息" />
    } @else {
      <app-error-status identity="net_error" showRetry (retry)="loadScript()" />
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
  private readonly loading = inject(LoadingService);

  /** "place": the position of the hotels is unknown. "script": the map script has not loaded. */
  readonly reason = input.required<'place' | 'script'>();
  /** Emits after another attempt to load the script, successful or not. */
  readonly retry = output<void>();

  protected loadScript(): void {
    const ready$ = this.script.h5LoadMapScript().pipe(
      switchMap(() => this.location.watchMapIsReady()),
      first(),
      timeout(scriptLimit),
      catchError(() => of(false)),
    );
    this.loading.cover('正在加载...', ready$).subscribe(() => this.retry.emit());
  }
}
