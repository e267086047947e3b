import { Component, inject, input, output } from '@angular/core';
import { DeviceClipboard } from '@app/core/device/clipboard';
import { ToastService } from '@app/core/feedback/toast.service';
import { NoticeCardComponent } from '@app/shared/ui/alert-window/notice-card.component';

export interface Instruction {
  text: string;
  /** Parts of `text` that are highlighted. */
  marked?: readonly string[];
}

/** Splits the text into plain and highlighted pieces. They alternate, and the first one is plain. */
export function piecesOf({ text, marked = [] }: Instruction): string[] {
  const pieces: string[] = [];
  let rest = text;
  for (const mark of marked) {
    const start = mark ? rest.indexOf(mark) : -1;
    if (start < 0) continue;
    pieces.push(rest.slice(0, start), mark);
    rest = rest.slice(start + mark.length);
  }
  return [...pieces, rest];
}

/** Shows which text messages the passengers have to send to verify their phone numbers. */
@Component({
  selector: 'app-unverified-card',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card
      iconPath="assets/icon/train/verify-sms.svg"
      title="乘客联系方式需核验"
      [showCloseButton]="true"
      [buttons]="['一键复制内容', '我已完成核验，刷新结果']"
      (closeClick)="leave.emit()"
      (choose)="$event ? done.emit() : copy()"
    >
      <p class="hint">请按照下方提示完成核验</p>
      <div class="list">
        @for (instruction of instructions(); track $index) {
          <p>
            @for (piece of pieces(instruction); track $index) {
              <span [class.marked]="$odd">{{ piece }}</span>
            }
            <br />
            核验状态：
            <span class="waiting">待核验</span>
          </p>
        }
      </div>
      <ng-content />
    </app-notice-card>
  `,
  styles: `
    p {
      margin: 0;
      overflow-wrap: anywhere;
    }
    .hint {
      padding: 0 24px 8px;
      color: var(--mvr-text-2);
      font-size: 13px;
      text-align: center;
    }
    .list {
      overflow-y: auto;
      max-height: 30vh;
      padding: 0 24px;
      font-size: 14px;
      line-height: 1.6;
    }
    .list p + p {
      margin-top: 12px;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
    .marked {
      font-weight: 600;
      color: var(--mvr-primary-text);
    }
    .waiting {
      color: var(--mvr-danger-text);
    }
  `,
})
export class UnverifiedCardComponent {
  readonly instructions = input.required<readonly Instruction[]>();
  readonly leave = output<void>();
  readonly done = output<void>();

  protected readonly pieces = piecesOf;
  private readonly clipboard = inject(DeviceClipboard);
  private readonly toast = inject(ToastService);

  protected async copy(): Promise<void> {
    const lines = this.instructions().map(({ text }) => text);
    const isCopied = await this.clipboard.copy(lines.join('\n'));
    void this.toast.showToast(isCopied ? '已复制' : '复制失败');
  }
}
