import { Component, OnInit, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** Shows flight details below a heading, in a modal that a tap closes. */
@Component({
  selector: 'app-preview-window',
  template: `
    <h2>{{ title() || (count() > 1 ? '往返' : '单程') }}航班详情</h2>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      overflow-y: auto;
      max-height: 80vh;
      padding: 16px;
    }
    h2 {
      margin: 0 0 12px;
      font-size: 17px;
      font-weight: 600;
      text-align: center;
    }
    :host ::ng-deep > * + * + * {
      margin-top: 12px;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
  `,
  host: { '(click)': 'backdropDismiss() && close()' },
})
export class PreviewWindowComponent implements OnInit {
  readonly title = input<string>();
  readonly count = input(0);
  readonly backdropDismiss = input(true);
  protected readonly close = injectCloseWindow();
  private readonly window = inject(IonModalToken, { optional: true });

  ngOnInit(): void {
    // Sets whether a tap beside the window closes it. For taps on the content, see `host` above.
    if (this.window) this.window.backdropDismiss = this.backdropDismiss();
  }
}
