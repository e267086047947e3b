import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';

/** The fill order and the pages below it. */
@NgModule({ imports: [RouterModule.forChild([comingRoute('', '国际酒店预订')])] })
export class IntHotelFillOrderPageModule {}
