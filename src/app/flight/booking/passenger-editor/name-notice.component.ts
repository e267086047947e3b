/*
 * Shows a tappable warning line about the passenger's name and opens the rules for writing names
 * in an alert. The host supplies the warning through `text`, and the `phrases` pipe formats it for
 * display. The rules themselves are fixed text in this module, so they are the same whatever the
 * host passes.
 */
import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline, chevronForward } from 'ionicons/icons';
import { AlertService } from '@app/core/feedback/alert.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { PhrasesPipe } from '@app/shared/format/pipes/phrases.pipe';

/**
 * The template literal keeps its line breaks and leading spaces, so re-indenting these lines
 * changes the message.
 */
const rules = `1. 乘客姓名需与登机所持证件上的名字一致。
2. 中文姓名:
  - 请在中文姓名模式下输入。
  - 生僻字可用拼音代替，例如：“陈龑”可填写“陈yan”
  - 姓名中含特殊符号“··”“_”等，可不用输入，例如：“阿依古丽·买买提”可填写“阿依古丽买买提”
3. 英文姓名:
  - 请在英文姓名模式下输入。
  - 只能输入英文/字母；姓和名用”/“间隔。
  - 姓与名总长度≤26个字符，若过长请使用缩写。`;

/** Warns that a wrong name prevents boarding. A tap explains how names must be written. */
@Component({
  selector: 'app-name-notice',
  imports: [IonIcon, PhrasesPipe, ThrottleClickDirective],
  template: `
    <button type="button" class="mvr-plain-button" (throttleClick)="showTip()">
      <ion-icon name="alert-circle-outline" aria-hidden="true" />
      <span class="mvr-grow mvr-places">{{ text() | phrases }}</span>
      填写说明<ion-icon name="chevron-forward" aria-hidden="true" />
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: 6px;
      width: 100%;
      padding: 8px 4px;
      color: var(--mvr-danger-text);
      font-size: 13px;
    }
    ion-icon {
      flex: none;
      font-size: 16px;
    }
  `,
})
export class NameNoticeComponent {
  readonly text = input.required<string>();
  private readonly alert = inject(AlertService);

  constructor() {
    // Registers both icons with ionicons, which looks them up by kebab-case name:
    // `alertCircleOutline` serves `alert-circle-outline` in the template. An icon added there must
    // be added here too.
    addIcons({ alertCircleOutline, chevronForward });
  }

  /**
   * `void` discards the result of the call, so nothing here waits for the alert to close.
   */
  protected showTip(): void {
    void this.alert.showAlertWithSingleButton({
      title: '姓名填写说明',
      message: rules,
      cssClass: 'name-tip-class',
    });
  }
}
