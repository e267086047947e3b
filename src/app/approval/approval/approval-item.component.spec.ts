import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { ApprovalItemComponent } from './approval-item.component';

it.each([
  ['that waits for the user', true, false, ['拒绝', '同意']],
  ['that the user has agreed to, and that waits for the next approver', true, true, []],
  ['of the user', false, false, ['撤销']],
])('the buttons of a travel approval %s', async (_name, isManageMode, isHandled, expected) => {
  TestBed.configureTestingModule({
    providers: [{ provide: DictionaryService, useValue: { getDictValueAsync: () => of(undefined) } }],
  });
  const fixture = TestBed.createComponent(ApprovalItemComponent);
  fixture.componentRef.setInput('approval', { id: '1', approvalNo: '1', status: 'WaitApproval' });
  fixture.componentRef.setInput('isManageMode', isManageMode);
  fixture.componentRef.setInput('isHandled', isHandled);
  await fixture.whenStable();
  const buttons: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('ion-button')];
  expect(buttons.map(button => button.textContent?.trim())).toEqual(expected);
});
