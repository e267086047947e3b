import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { OrvoInputModule } from '@app/shared/ui/modules/orvo-input.module';
import { MobileLoginPage } from './mobile-login.page';

@NgModule({
  imports: [OrvoInputModule, RouterModule.forChild([{ path: '', component: MobileLoginPage }])],
})
export class MobileLoginModule {}
