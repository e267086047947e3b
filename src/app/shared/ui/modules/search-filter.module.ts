import { NgModule } from '@angular/core';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { PullUpLoadingComponent } from '../pull-up-loading/pull-up-loading.component';

const widgets = [ErrorStatusComponent, PullUpLoadingComponent];

@NgModule({ imports: widgets, exports: widgets })
export class SearchFilterModule {}
