import { Component, OnInit, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from './close-window';

export interface AlertWindowButton {
  title: string;
  action?: () => void;
}

export interface AlertWindowOptions {
  iconPath?: string;
  showCloseButton?: boolean;
  title?: string;
  message?: string;
  buttons?: AlertWindowButton[];
  backdropDismiss?: boolean;
}

/** A short notice on a card in the middle of the screen. */
@Component({
  selector: 'app-alert-window',
  imports: [ThrottleClickDirective],
  templateUrl: './alert-window.component.html',
  styleUrl: './alert-window.component.scss',
  host: { class: 'mvr-overlay', '(click)': 'tapBeside()' },
})
export class AlertWindowComponent implements OnInit {
  readonly options = input<AlertWindowOptions>({});
  protected readonly close = injectCloseWindow();
  private readonly window = inject(IonModalToken, { optional: true });

  ngOnInit(): void {
    // The back button of the phone and the escape key follow the same rule as a tap beside the card.
    if (this.window) this.window.backdropDismiss = !!this.options().backdropDismiss;
  }

  protected tapBeside(): void {
    if (this.options().backdropDismiss) void this.close();
  }

  protected choose(button: AlertWindowButton): void {
    try {
      button.action?.();
    } finally {
      this.close();
    }
  }
}
