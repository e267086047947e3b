import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { FlightDetailComponent } from '../../shared/flight-view/flight-detail.component';
import { FlightAttentionComponent } from '../../shared/flight-attention/flight-attention.component';
import { ListTitleComponent } from '../flight-list/list-title.component';
import { BunkListItemComponent } from './bunk-list-item.component';

/** Imports of the corporate and the government cabin list. */
export const bunkListParts = [
  BunkListItemComponent,
  CustomBackButtonComponent,
  ErrorStatusComponent,
  FlightAttentionComponent,
  FlightDetailComponent,
  IonButton,
  IonButtons,
  IonContent,
  IonHeader,
  IonTitle,
  IonToolbar,
  ThrottleClickDirective,
  ListTitleComponent,
] as const;
