import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { OrvoInputModule } from '@app/shared/ui/modules/orvo-input.module';
import { GpRegisterPage } from './gp-register.page';

@NgModule({
  imports: [OrvoInputModule, RouterModule.forChild([{ path: '', component: GpRegisterPage }])],
})
export class GPRegisterModule {}
