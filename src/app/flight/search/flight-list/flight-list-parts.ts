import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { ResultRowsComponent } from '@app/shared/ui/result-rows/result-rows.component';
import { FilterLayerComponent } from '@app/shared/ui/search-filter/filter-layer.component';
import { FlightListItemComponent } from '../flight-list-item/flight-list-item.component';
import { FlightListService } from './flight-list.service';
import { ListHeadComponent } from './list-head.component';
import { SortBarComponent } from './sort-bar.component';
import { ListTitleComponent } from './list-title.component';
import { ListViewService } from './list-view.service';
import { PriceAlertService } from './price-alert.service';

/** Imports of the corporate and the government flight list. */
export const flightListParts = [
  CustomBackButtonComponent,
  FilterLayerComponent,
  FlightListItemComponent,
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  IonHeader,
  PullRefreshComponent,
  IonTitle,
  IonToolbar,
  ListHeadComponent,
  SortBarComponent,
  ListTitleComponent,
  ResultRowsComponent,
  ThrottleClickDirective,
] as const;

/** The services of a flight list. The page provides them, so that each visit starts fresh. */
export const flightListServices = [FlightListService, ListViewService, PriceAlertService];
