import { Component, booleanAttribute, computed, inject, input, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { StatusInfo } from './status-info';

/** The placeholder for a list that is loading, is empty or could not be loaded. */
@Component({
  selector: 'app-error-status',
  imports: [IonButton, IonSpinner, ThrottleClickDirective],
  templateUrl: './error-status.component.html',
  styleUrl: './error-status.component.scss',
  host: { role: 'status', '[class.loading]': 'isLoading()' },
})
export class ErrorStatusComponent {
  readonly identity = input<string | null>();
  /** Replaces the text of the key. */
  readonly message = input<string>();
  readonly serviceNumberVisible = input(false, { transform: booleanAttribute });
  readonly showRetry = input(false, { transform: booleanAttribute });
  readonly retry = output<void>();

  readonly isLoading = computed(() => this.identity() === 'loading');
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());
  protected readonly info = computed(() => {
    const key = this.identity();
    return key && Object.hasOwn(StatusInfo, key) ? StatusInfo[key] : undefined;
  });
  /**
   * The address of a picture that could not be loaded, as happens offline. It is hidden, since its
   * alternative text would contradict the message.
   */
  protected readonly unreadable = signal('');
  protected readonly picture = computed(() => {
    const url = this.info()?.imgUrl;
    return url === this.unreadable() ? undefined : url;
  });
}
