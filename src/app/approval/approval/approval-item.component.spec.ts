/*
 * Renders the card of a waiting travel approval and compares its button texts for three
 * combinations of mode and handled flag.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { ApprovalItemComponent } from './approval-item.component';

it.each([
  ['that the user has to decide on has the buttons "拒绝" and "同意"', true, false, ['拒绝', '同意']],
  ['that the user has already approved has no buttons', true, true, []],
  ['that the user requested has the button "撤销"', false, false, ['撤销']],
])('a travel approval %s', async (_name, isManageMode, isHandled, expected) => {
  // Replaces the dictionary that supplies the status text, so the card renders without loading
  // one.
  TestBed.configureTestingModule({
    providers: [{ provide: DictionaryService, useValue: { getDictValueAsync: () => of(undefined) } }],
  });
  const fixture = TestBed.createComponent(ApprovalItemComponent);
  // The required inputs are set before the first rendering, since reading a required input without
  // a value throws.
  fixture.componentRef.setInput('approval', { id: '1', approvalNo: '1', status: 'WaitApproval' });
  fixture.componentRef.setInput('isManageMode', isManageMode);
  fixture.componentRef.setInput('isHandled', isHandled);
  await fixture.whenStable();
  // Also finds buttons inside nested components, such as the two for a decision, in document
  // order.
  const buttons: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('ion-button')];
  expect(buttons.map(button => button.textContent?.trim())).toEqual(expected);
});
