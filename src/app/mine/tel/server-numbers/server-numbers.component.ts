/*
 * Lists a phone number for each kind of user that has one, as links that start a call. The numbers
 * are requested once, when the window is created, and brought into the order of `userKinds`. The
 * list is empty until the reply arrives and stays so if the request fails. The close button and a
 * click beside the card both dismiss the window through `close`.
 */
import { Component, ElementRef, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { catchError, map, of } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonInfoHttpService } from '../common-info-http.service';

/**
 * The order here is the order of the rows. A kind in the reply that is missing here, such as
 * "GovernmentSK", isn't shown.
 */
const userKinds = [
  { corpType: 'Corporation', label: '企业机构:' },
  { corpType: 'Government', label: '政府单位:' },
  { corpType: 'SK', label: '个人会员:' },
];

/** The customer-service numbers for users who are not signed in yet. */
@Component({
  selector: 'app-server-numbers',
  imports: [ThrottleClickDirective],
  host: { '(click)': 'closeFromAround($event)' },
  template: `
    <section class="card" role="dialog" aria-labelledby="server-numbers-title">
      <button type="button" class="mvr-plain-button close" aria-label="关闭" (throttleClick)="close()">
        <img src="assets/icon/common/close.png" alt="" />
      </button>
      <h2 id="server-numbers-title" class="mvr-title">客服电话</h2>
      @for (entry of numbers(); track entry.label) {
        <p class="mvr-between">
          <span>{{ entry.label }}</span>
          <a [href]="'tel:' + entry.number">{{ entry.number }}</a>
        </p>
      }
    </section>
  `,
  styleUrl: './server-numbers.component.scss',
})
export class ServerNumbersComponent {
  private readonly modals = inject(ModalController);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly numbers = toSignal(
    inject(CommonInfoHttpService)
      .getCommonInfoAllCorpType()
      .pipe(
        map(({ numbers }) =>
          userKinds.flatMap(({ corpType, label }) => {
            // A missing entry and an empty number are treated alike: the empty array adds no row
            // to the result of `flatMap`. With "1" for "Corporation" and an empty number for
            // "Government", only the row of "Corporation" remains.
            const number = numbers.find(entry => entry.corpType === corpType)?.serviceNumber;
            return number ? [{ label, number }] : [];
          }),
        ),
        // The HTTP interceptors have shown the error; the window stays without numbers.
        catchError(() => of([])),
      ),
    { initialValue: [] },
  );

  protected close(): void {
    void this.modals.dismiss();
  }

  protected closeFromAround(event: Event): void {
    // Clicks inside the card bubble up to the host too, but their target is an inner element.
    // Without the comparison, a tap on a number would also close the window.
    if (event.target === this.host) this.close();
  }
}
