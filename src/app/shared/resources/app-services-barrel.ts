// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';

export { AreaService } from './area.service';
export { CitiesService } from './cities.service';
export { DictionaryService } from './dictionary.service';
export { HotelCityListService } from './hotel-city-list.service';
export { IntAirlineNameService } from './int-airline-name.service';
export { VersionService } from './version.service';
export { mapToRecord, recordToMap } from './map-record';

/** Empty, because the services above need no module. */
@NgModule({})
export class AppServicesBarrel {}
