// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';

export { PreviewService } from '@app/core/common/preview.service';
export { RefreshService } from '@app/core/common/refresh.service';
export { GeoLocationService } from '@app/core/location/geo-location.service';
export { MapLoadService } from '@app/core/location/map-load.service';
export { PollingService } from '@app/core/time/polling.service';
export { TimerService } from '@app/core/time/timer.service';
export { TelService } from '@app/core/common/tel.service';
export { ProductPermissionService } from '@app/policy/rank/product-permission.service';

/** Empty, because the services above need no module. */
@NgModule({})
export class SharedServicesBarrel {}
