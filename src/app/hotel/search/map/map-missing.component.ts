import { Component, inject, input, output } from '@angular/core';
import { catchError, first, of, switchMap, timeout } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { GeoLocationService } from '@app/core/location/geo-location.service';
import { MapLoadService } from '@app/core/location/map-load.service';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';

const scriptLimit = 10_000;

/** Stands in place of a map, and says why there is none. */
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

  /** Nobody knows where the hotels are, or the map's script has not come. */
  readonly reason = input.required<'place' | 'script'>();
  /** The script has been asked for again, with or without success. */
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
