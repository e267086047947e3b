import { Component, OnInit, computed, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { injectCloseWindow } from './close-window';
import { NoticeCardComponent } from './notice-card.component';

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

/** A dialog with a short message and buttons. `AlertWindowService` opens it. */
@Component({
  selector: 'app-alert-window',
  imports: [NoticeCardComponent],
  templateUrl: './alert-window.component.html',
  host: { class: 'mvr-overlay', '(click)': 'tapBeside()' },
})
export class AlertWindowComponent implements OnInit {
  readonly options = input<AlertWindowOptions>({});
  protected readonly buttonTitles = computed(() => this.options().buttons?.map(button => button.title) ?? []);
  protected readonly close = injectCloseWindow();
  private readonly window = inject(IonModalToken, { optional: true });

  ngOnInit(): void {
    // The back button and the Escape key close the dialog only if a tap on the backdrop does, too.
    if (this.window) this.window.backdropDismiss = !!this.options().backdropDismiss;
  }

  protected tapBeside(): void {
    if (this.options().backdropDismiss) void this.close();
  }

  protected choose(place: number): void {
    try {
      this.options().buttons?.[place].action?.();
    } finally {
      void this.close();
    }
  }
}
