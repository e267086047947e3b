import {
  Component,
  ElementRef,
  EventEmitter,
  OnInit,
  Output,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonInput } from '@ionic/angular/ion-input';
import { Subject, debounce, debounceTime, timer } from 'rxjs';
import { PlatformService } from '@app/core/navigation/platform.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { withoutSyllableBlanks } from '@app/shared/format/forms/blanks';
import { ClearButtonComponent } from '../clear-button/clear-button.component';
import { FieldKeyboard } from '../field-keyboard';

/** Returns the text to search for. */
const searchable = (typed: string): string => withoutSyllableBlanks(typed).trim();

/** The search field of lists. Emits the text without blanks at its start and end. */
@Component({
  selector: 'app-orvo-search-bar',
  imports: [ClearButtonComponent, IonInput, ThrottleClickDirective],
  templateUrl: './orvo-search-bar.component.html',
  styleUrl: './orvo-search-bar.component.scss',
  host: { '[class.focused-once]': 'wasFocused()' },
})
export class OrvoSearchBarComponent implements OnInit {
  readonly color = input<string>();
  readonly placeholder = input<string>();
  readonly value = input<string | null>();
  readonly debounce = input(500);
  readonly autocomplete = input<'on' | 'off'>('off');
  readonly autocorrect = input<'on' | 'off'>('off');
  readonly autofocus = input(false, { transform: booleanAttribute });
  readonly clearInput = input(true, { transform: booleanAttribute });

  readonly changeInput = output<string | undefined>();
  readonly onSearch = output<string>();
  readonly focus = output<FocusEvent>();
  readonly blur = output<FocusEvent>();
  /**
   * The cancel button "取消" is shown only if the page listens to this event. Only an `EventEmitter` knows
   * whether it has listeners; `output` doesn't.
   */
  @Output() readonly cancel = new EventEmitter<void>();

  readonly searchText = signal('');
  readonly isShowCancelBtn = signal(false);
  protected readonly isShowClearButton = computed(() => this.clearInput() && this.searchText() !== '');
  protected readonly wasFocused = signal(false);
  protected inComposition = false;
  /**
   * Whether `changeInput` still has to emit a change of the text: while the user composes a word in pinyin,
   * it waits for the end of the word.
   */
  private isHeldBack = false;
  /** The text that the page's list is searched for. */
  private searched = '';

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly keyboard = inject(FieldKeyboard);
  private readonly platform = inject(PlatformService);
  private readonly changes = new Subject<void>();
  private readonly submits = new Subject<string>();
  private readonly untilDestroyed = takeUntilDestroyed<string>();

  constructor() {
    this.changes
      .pipe(
        debounce(() => timer(this.debounce())),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.reportChange());

    let isFirst = true;
    effect(() => {
      const text = this.value() ?? '';
      if (isFirst) this.searchText.set(text);
      // Pages may set `value` to the emitted text, which has no blank at the end. The field keeps its own text
      // then, since the user may be typing on.
      else if (text !== this.searched && text !== searchable(untracked(this.searchText))) {
        untracked(() => this.setText(text));
      }
      this.searched = text;
      isFirst = false;
    });
  }

  ngOnInit(): void {
    // Pressing the search key fires two events, submit and search. Only one of them must be emitted.
    this.submits
      .pipe(debounceTime(this.debounce()), this.untilDestroyed)
      .subscribe(text => this.onSearch.emit(text));
  }

  protected setText(text: string): void {
    if (text === this.searchText()) return;
    this.searchText.set(text);
    this.changes.next();
  }

  protected submit(event: Event): void {
    event.preventDefault();
    this.submits.next(searchable(this.searchText()));
  }

  protected clear(): void {
    this.setText('');
    this.emitChange(undefined);
  }

  protected cancelSearch(): void {
    this.setText('');
    this.isShowCancelBtn.set(false);
    this.cancel.emit();
  }

  protected onFocus(event: FocusEvent): void {
    this.wasFocused.set(true);
    this.isShowCancelBtn.set(this.cancel.observed);
    this.focus.emit(event);
  }

  protected onBlur(event: FocusEvent): void {
    // iPhones may send no `compositionend` if the user taps 完成 on the keyboard in the middle of a word.
    this.endComposition();
    this.blur.emit(event);
    this.keyboard.follow(false);
  }

  /**
   * While the user types a word in pinyin, changes wait for its end. On Android they don't wait: many keyboards there
   * end a word of Latin letters only when the user types a blank.
   */
  protected startComposition(): void {
    this.inComposition = !this.platform.isAndroid();
  }

  protected endComposition(): void {
    this.inComposition = false;
    if (this.isHeldBack) this.changes.next();
  }

  private reportChange(): void {
    const value = this.searchText();
    // Some pages listen to `ionChange`, because they use this component like an `ion-input`.
    this.host.dispatchEvent(new CustomEvent('ionChange', { bubbles: true, detail: { value } }));
    this.isHeldBack = this.inComposition;
    if (!this.inComposition) this.emitChange(searchable(value));
  }

  /** Scrolls the page to its top, too: the first results of a new search are the best matches. */
  private emitChange(text: string | undefined): void {
    const isNew = (text ?? '') !== this.searched;
    this.searched = text ?? '';
    this.changeInput.emit(text);
    if (isNew) void this.host.closest('.ion-page')?.querySelector('ion-content')?.scrollToTop();
  }
}
