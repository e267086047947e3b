/*
 * Shows known travellers as buttons above the passenger cards, with a button for adding someone
 * else. The parent supplies the people and the selected ids, and this component reports taps
 * without changing the selection itself. A mark therefore appears or goes when the parent passes
 * new ids. The one state kept here is whether a long list is unfolded.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, checkmarkCircle } from 'ionicons/icons';
import type { PersonName } from '@app/people/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';

/**
 * With five travellers there is no fold button. With six, the sixth is hidden until the user
 * unfolds the list.
 */
const shownAtFirst = 5;

/** The traveller names above the passenger cards. A tap adds or removes the traveller as a passenger. */
@Component({
  selector: 'app-passenger-shortcuts',
  imports: [IonIcon, NamePipe, ThrottleClickDirective],
  template: `
    <div class="mvr-between">
      <h2>请选择乘机人 <small>请确保乘机人有公务卡</small></h2>
      @if (canExpand()) {
        <button
          class="mvr-plain-button mvr-fold"
          type="button"
          [attr.aria-expanded]="isExpand()"
          (throttleClick)="isExpand.set(!isExpand())"
        >
          {{ isExpand() ? '收起' : '展开' }}
        </button>
      }
    </div>
    @if (people(); as known) {
      <div class="people" [class.nobody]="!known.length">
        @for (person of shown(); track person.id) {
          @let isSelected = selectedIds().includes(person.id);
          @let name = person | name;
          <button
            class="mvr-plain-button person"
            type="button"
            [class.selected]="isSelected"
            [attr.aria-pressed]="isSelected"
            (throttleClick)="pick.emit(person)"
          >
            <span [class.long]="name.length > 8">{{ breakable(name) }}</span>
            @if (isSelected) {
              <ion-icon name="checkmark-circle" aria-hidden="true" />
            }
          </button>
        }
        <button class="mvr-plain-button person add" type="button" (throttleClick)="add.emit()">
          <ion-icon name="add-outline" aria-hidden="true" />{{ known.length ? '新增' : '添加乘机人' }}
        </button>
      </div>
    } @else {
      <div class="people" role="status" aria-label="正在加载">
        @for (place of [1, 2, 3, 4, 5, 6]; track place) {
          <div class="person mvr-plain-button"></div>
        }
      </div>
    }
  `,
  styleUrl: './passenger-shortcuts.component.scss',
})
export class PassengerShortcutsComponent<Person extends PersonName & { id?: string }> {
  /** The travellers to choose from. Undefined until they have loaded. */
  readonly people = input.required<readonly Person[] | undefined>();
  /**
   * May contain ids of people who are not in the list, and undefined for passengers without an id.
   */
  readonly selectedIds = input.required<readonly (string | undefined)[]>();
  /**
   * Emitted for selected and unselected people alike, so the parent must decide whether to add or
   * remove.
   */
  readonly pick = output<Person>();
  readonly add = output<void>();

  protected readonly isExpand = signal(false);
  /**
   * While the people are loading, the length counts as 0 and no fold button is shown.
   */
  protected readonly canExpand = computed(() => (this.people()?.length ?? 0) > shownAtFirst);
  /**
   * An undefined end makes slice return the whole list. A selected traveller beyond the fifth is
   * hidden while the list is folded, but remains selected.
   */
  protected readonly shown = computed(() =>
    this.people()?.slice(0, this.isExpand() ? undefined : shownAtFirst),
  );

  /** Allows a line break between surname and given name in long names. */
  protected readonly breakable = (name: string) => name.replace('/', '/\u200B');

  /**
   * Registers the two icons that the template asks for by name, which must happen before they are
   * drawn.
   */
  constructor() {
    addIcons({ addOutline, checkmarkCircle });
  }
}
