import { NgModule } from '@angular/core';
import { AlertWindowComponent } from '../alert-window/alert-window.component';
import { CommonMessageWindowComponent } from '../common-message-window/common-message-window.component';

// Windows and pickers, also those that live with their area.
const widgets = [AlertWindowComponent, CommonMessageWindowComponent];

@NgModule({ imports: widgets, exports: widgets })
export class SharedComponentsModule {}
