import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { ProductButtonsComponent } from '../product-buttons/product-buttons.component';

@Component({
  selector: 'app-home',
  imports: [IonContent, ProductButtonsComponent],
  template: `<ion-content><app-product-buttons /></ion-content>`,
})
export class HomePageComponent {}
