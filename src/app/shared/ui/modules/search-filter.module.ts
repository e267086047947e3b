// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { PullUpLoadingComponent } from '../pull-up-loading/pull-up-loading.component';
import { SearchFilterComponent } from '../search-filter/search-filter.component';

const widgets = [ErrorStatusComponent, PullUpLoadingComponent, SearchFilterComponent];

@NgModule({ imports: widgets, exports: widgets })
export class SearchFilterModule {}
