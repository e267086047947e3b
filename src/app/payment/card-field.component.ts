import {
  ChangeDetectorRef,
  Component,
  DestroyRef,
  type OnInit,
  booleanAttribute,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { cleanPhone } from '@app/shared/format/forms/phone-text';
import { ErrorTipPipe } from '@app/shared/format/pipes/error-tip.pipe';
import { cleanTyped } from '@app/shared/ui/typed-text';

/**
 * A text field of the bank-card forms, with its error text. Content inside the tag appears at the end of the
 * field.
 */
@Component({
  selector: 'app-card-field',
  imports: [ErrorTipPipe, IonInput, ReactiveFormsModule],
  template: `
    <div class="field">
      @if (title()) {
        <span class="mvr-note">{{ title() }}</span>
      }
      <ion-input
        [attr.aria-label]="title() || placeholder()"
        [placeholder]="placeholder()"
        [inputmode]="isText() ? 'text' : 'numeric'"
        [autocomplete]="autocomplete()"
        [maxlength]="isText() ? maxlength() : null"
        (ionInput)="clean($event)"
        (compositionend)="clean($event)"
        [formControl]="control()"
      />
      @if (!title() && control().value) {
        <span class="mvr-note">{{ name() || placeholder() }}</span>
      }
      <ng-content />
    </div>
    <p class="error" aria-live="polite">{{ control().touched ? (control().errors | errorTip) : '' }}</p>
  `,
  styleUrl: './card-fields.scss',
})
export class CardFieldComponent implements OnInit {
  readonly control = input.required<FormControl<string>>();
  readonly placeholder = input.required<string>();
  readonly title = input('');
  /**
   * Label that appears when the user has typed something and the placeholder is gone. By default the
   * placeholder's text.
   */
  readonly name = input('');
  readonly isText = input(false, { transform: booleanAttribute });
  readonly maxlength = input<number | null>(null);
  /**
   * Formats what the user types or pastes, before `maxlength` cuts it off. By default, removes blanks, and
   * the country code of a mobile number. Fields with `isText` stay unchanged.
   */
  readonly format = input<(entered: string) => string>();
  readonly autocomplete = input<IonInput['autocomplete']>('off');

  private readonly field = viewChild.required(IonInput);
  private readonly changes = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    this.control()
      .events.pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.changes.markForCheck());
  }

  async focus(): Promise<void> {
    (await this.field().getInputElement()).focus();
  }

  protected clean(event: Event): void {
    const format = this.format() ?? (this.isText() ? undefined : cleanPhone);
    if (!format) return;
    const text = cleanTyped(event, format, this.maxlength() ?? undefined);
    // The field keeps its own text, because the user may be composing a word in it.
    if (text !== this.control().value) this.control().setValue(text, { emitModelToViewChange: false });
  }
}
