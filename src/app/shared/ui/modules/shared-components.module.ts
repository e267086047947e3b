import { NgModule } from '@angular/core';

// Windows and pickers, also those that live with their area.
const widgets: [] = [];

@NgModule({ imports: widgets, exports: widgets })
export class SharedComponentsModule {}
