import { NgModule } from '@angular/core';
import { ErrorStatusComponent } from '../error-status/error-status.component';

const widgets = [ErrorStatusComponent];

@NgModule({ imports: widgets, exports: widgets })
export class SearchFilterModule {}
