// The app doesn't use this file, but code outside this repository may import it.

import { ModuleWithProviders, NgModule } from '@angular/core';
import { CopyToClipboardDirective } from './copy-to-clipboard.directive';
import { ForceBackDirective } from './force-back.directive';
import { ThrottleClickDirective } from './throttle-click.directive';

const directives = [ThrottleClickDirective, ForceBackDirective, CopyToClipboardDirective];

@NgModule({ imports: directives, exports: directives })
export class DirectivesModule {
  static forRoot(): ModuleWithProviders<DirectivesModule> {
    return { ngModule: DirectivesModule };
  }
}
