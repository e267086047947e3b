import { NgModule } from '@angular/core';

export { AreaService } from './area.service';
export { CitiesService } from './cities.service';
export { DictionaryService } from './dictionary.service';
export { HotelCityListService } from './hotel-city-list.service';
export { IntAirlineNameService } from './int-airline-name.service';
export { VersionService } from './version.service';
export { mapToRecord, recordToMap } from './map-record';

/** An empty module, kept for code that imports it. The services above need no module. */
@NgModule({})
export class AppServicesBarrel {}
