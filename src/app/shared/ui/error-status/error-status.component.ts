import { Component, booleanAttribute, computed, inject, input, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { StatusInfo } from './status-info';

/** Shown instead of a list or record that is loading, empty or couldn't be loaded. */
@Component({
  selector: 'app-error-status',
  imports: [IonButton, IonSpinner, ThrottleClickDirective],
  templateUrl: './error-status.component.html',
  styleUrl: './error-status.component.scss',
  host: { role: 'status', '[class.loading]': 'isLoading()' },
})
export class ErrorStatusComponent {
  /** The status to show: a key of `StatusInfo`, such as "loading" or "empty". */
  readonly identity = input<string | null>();
  /** Replaces the text that `StatusInfo` has for this status. */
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
   * The URL of a picture that couldn't be loaded, for example while the phone is offline. The picture is then
   * hidden.
   */
  protected readonly unreadable = signal('');
  protected readonly picture = computed(() => {
    const url = this.info()?.imgUrl;
    return url === this.unreadable() ? undefined : url;
  });
}
