// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { AddressInfoComponent } from '@app/people/addresses/address-info/address-info.component';
import { AddressItemComponent } from '@app/people/addresses/address-item/address-item.component';
import { CopyTextComponent } from '@app/shared/format/directives/copy-text.component';
import { DirectivesModule } from '@app/shared/format/directives/directives.module';
import { TravellerItemComponent } from '@app/people/travellers/traveller-item/traveller-item.component';
import { TravellerNameTipsComponent } from '@app/people/travellers/traveller-name-tips/traveller-name-tips.component';
import { HomeBannerComponent } from '@app/tabs/home/home-banner/home-banner.component';
import { PipesModule } from '@app/shared/format/pipes/pipes.module';
import { ButtonSmscodeComponent } from '../button-smscode/button-smscode.component';
import { CommonInputRowComponent } from '../common-input-row/common-input-row.component';
import { CountDownTextComponent } from '../count-down-text/count-down-text.component';
import { DesensitizationTextComponent } from '../desensitization-text/desensitization-text.component';
import { DictSelectComponent } from '../dict-select/dict-select.component';
import { FeeDetailComponent } from '../fee-detail/fee-detail.component';
import { FormItemComponent } from '../form-item/form-item.component';
import { GridSelectComponent } from '../grid-select/grid-select.component';
import { ModalBaseComponent } from '../modal-base/modal-base.component';
import { OrvoDatePickBarComponent } from '../orvo-app-date-pick-bar/orvo-date-pick-bar.component';
import { OrvoImgComponent } from '../orvo-img/orvo-img.component';
import { OrvoSearchBarComponent } from '../orvo-search-bar/orvo-search-bar.component';
import { OrvoTextComponent } from '../orvo-text/orvo-text.component';
import { PopPickerComponent } from '../pop-picker/pop-picker.component';
import { SelectionListComponent } from '../selection-list/selection-list.component';
import { SpecialStatementComponent } from '../statement/special-statement.component';

// The components that this module exports. Some are from other folders than `shared/ui`.
const widgets = [
  AddressInfoComponent,
  AddressItemComponent,
  ButtonSmscodeComponent,
  CommonInputRowComponent,
  CopyTextComponent,
  CountDownTextComponent,
  DesensitizationTextComponent,
  DictSelectComponent,
  FeeDetailComponent,
  FormItemComponent,
  GridSelectComponent,
  HomeBannerComponent,
  ModalBaseComponent,
  OrvoDatePickBarComponent,
  OrvoImgComponent,
  OrvoSearchBarComponent,
  OrvoTextComponent,
  PopPickerComponent,
  SelectionListComponent,
  SpecialStatementComponent,
  TravellerItemComponent,
  TravellerNameTipsComponent,
];

/**
 * The same list serves as `imports` and `exports`, because Angular lets a module export a
 * standalone component only if the module also imports it. A new component therefore belongs in
 * `widgets`, not in `exports` alone. The two other modules are only passed on: a module may export
 * another module without importing it. A template whose module or component imports this one can
 * then use, for example, `app-grid-select` together with what `PipesModule` and `DirectivesModule`
 * export. The widgets themselves get nothing from here, since a standalone component uses only its
 * own imports. Removing an entry breaks templates that get the component only through this module.
 */
@NgModule({ imports: widgets, exports: [...widgets, PipesModule, DirectivesModule] })
export class OrvoKitModule {}
