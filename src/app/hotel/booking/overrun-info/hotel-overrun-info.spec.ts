/*
 * Tests the hotel overrun component with a faked policy service and a faked pop-up service.
 * `block` renders the component and records the policy requests, each with its own Subject, so
 * that a test can answer them by index and in any order. `book` replaces the guests and waits
 * until the component has reacted. The tests then read the customers, the order error and the
 * rendered text.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, throwError } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { CorpHotelPolicyService } from '@app/policy/corp-product-policy.service';
import type { HotelCheckRequest, HotelTravellerPolicyCheck } from '@app/policy/records';
import type { HotelEmployeeGuest } from '../../order-records';
import { HotelOverrunInfoComponent } from './hotel-overrun-info.component';

/**
 * The id doubles as the surname, so the full name of 周 is 周明. Results are stored by id and
 * project, so two calls with the same arguments stand for the same guest.
 */
const guest = (id: string, projectId?: string): HotelEmployeeGuest => ({
  id,
  surnameCn: id,
  givenNameCn: '明',
  projectId,
});
const over: HotelTravellerPolicyCheck = {
  overrun: true,
  dayPriceLimit: 450,
  dayPriceOverrun: 30,
  overrunPolicyOption: 'WarningOnly',
};

async function block(first: HotelEmployeeGuest[]) {
  const policyChecks: { request: HotelCheckRequest; answer: Subject<HotelTravellerPolicyCheck> }[] = [];
  const check = vi.fn((request: HotelCheckRequest) => {
    const answer = new Subject<HotelTravellerPolicyCheck>();
    policyChecks.push({ request, answer });
    return answer;
  });
  const show = vi.fn(async () => ({ data: { overrunReason: '会议指定酒店' } }));
  TestBed.configureTestingModule({
    providers: [
      { provide: CorpHotelPolicyService, useValue: { overrunAsyncValidator: check } },
      { provide: PopWindowService, useValue: { show } },
    ],
  });
  const fixture = TestBed.createComponent(HotelOverrunInfoComponent);
  const book = async (...guests: (HotelEmployeeGuest | undefined)[]) => {
    fixture.componentRef.setInput('guests', guests);
    await fixture.whenStable();
  };
  // The fee and the days must be set before the guests are checked. The component reads them
  // untracked, so a later change would not start a new check.
  fixture.componentRef.setInput('singleRoomFee', 960);
  fixture.componentRef.setInput('totalDays', 2);
  await book(...first);
  return {
    fixture,
    info: fixture.componentInstance,
    policyChecks,
    check,
    book,
    root: fixture.nativeElement as HTMLElement,
  };
}

it('each guest gets their own check result, even if the rooms have changed meanwhile', async () => {
  const { info, policyChecks, book } = await block([guest('林'), guest('周')]);
  // The pending check of 周 goes on, so only 许 causes a new request, at index 2. The answer for 林
  // is stored under that guest's own key and doesn't show in the new list.
  await book(guest('周'), guest('许'));
  expect(info.isChecked()).toBe(false);
  policyChecks[1].answer.next(over);
  policyChecks[0].answer.next({ ...over, overrunPolicyOption: 'Forbidden' });
  policyChecks[2].answer.next({ overrun: false });
  expect(policyChecks.map(({ request }) => request.totalRoomFee)).toEqual([960, 960, 960]);
  expect(info.isChecked()).toBe(true);
  expect(info.getCustomers().map(one => one.policyInvalidInfo?.hotelOverrunOption)).toEqual([
    'WarningOnly',
    undefined,
  ]);
  // A guest whose project has changed must be checked again, because a project can have its own price limit.
  await book(guest('周', 'P1'));
  // The earlier answer for 周 was stored without a project, so it doesn't count for P1.
  expect(info.isChecked()).toBe(false);
});

it('one reason applies to all guests while one is above the standard; a ban remains', async () => {
  const { fixture, info, policyChecks, root, book } = await block([guest('林'), guest('周')]);
  policyChecks[0].answer.next({ overrun: false });
  policyChecks[1].answer.next(over);
  await fixture.whenStable();
  expect(root.textContent).toContain('2. 周');
  expect(info.checkOverrunValid()).toBe('请选择超标原因');
  root.querySelector('button')!.click();
  // The click handler awaits the pop-up, so the reason is set only after `click()` has returned.
  await vi.waitFor(() => expect(info.checkOverrunValid()).toBeUndefined());
  expect(info.getCustomers().map(one => one.overPriceReasonText)).toEqual(['会议指定酒店', '会议指定酒店']);
  // The Subject stays open after its first answer, so a second one replaces the stored result.
  // With nobody above the limit, the customers lose the reason, but the component still holds it.
  policyChecks[1].answer.next({ overrun: false });
  expect(info.getCustomers().map(one => one.overPriceReasonText)).toEqual([undefined, undefined]);
  policyChecks[1].answer.next({ ...over, overrunPolicyOption: 'Forbidden' });
  // The order must be refused although the user has chosen a reason, because the policy forbids the room.
  expect(info.checkOverrunValid()).toBe('周明超标禁止下单');
  await fixture.whenStable();
  expect(root.textContent).toContain('超标禁止下单： 酒店差旅标准 450元/间夜');
  // The stored ban applies again without a new request. With a single guest, the message leaves
  // out the name.
  await book(guest('周'));
  expect(info.checkOverrunValid()).toBe('超标禁止下单');
  await book(guest('林'));
  expect(info.getCustomers()[0].overPriceReasonText).toBeUndefined();
});

it('guests who are added after the choice of a reason only get it if their room is too expensive', async () => {
  const { fixture, info, policyChecks, root, book } = await block([guest('林'), guest('周')]);
  policyChecks[0].answer.next({ overrun: false });
  policyChecks[1].answer.next(over);
  await fixture.whenStable();
  root.querySelector('button')!.click();
  await vi.waitFor(() => expect(info.checkOverrunValid()).toBeUndefined());
  // 周 keeps the stored result, so 许 and 何 get the indexes 2 and 3. The reason was chosen for
  // another list, so now each guest's own result decides who has it.
  await book(guest('周'), guest('许'), guest('何'));
  policyChecks[2].answer.next({ overrun: false });
  policyChecks[3].answer.next(over);
  expect(info.getCustomers().map(one => one.overPriceReasonText)).toEqual([
    '会议指定酒店',
    undefined,
    '会议指定酒店',
  ]);
});

it('rounds the amount above the standard on screen only', async () => {
  const { fixture, info, policyChecks, root } = await block([guest('林')]);
  policyChecks[0].answer.next({ ...over, dayPriceOverrun: 0.3 });
  await fixture.whenStable();
  expect(root.textContent).toContain('已超出标准 1元/间夜');
  expect(info.getCustomers()[0].policyInvalidInfo).toMatchObject({
    tips: '差旅标准额度450元，超出额度1元',
    dayPriceOverrun: 0.3,
  });
});

it('a repeated check covers only the guests whose check failed', async () => {
  const { info, policyChecks, check, book } = await block([guest('林')]);
  // This one call bypasses the recording fake, so the failed request of 周 isn't in `policyChecks`.
  // `checkAgain` then adds 周 at index 1 but skips 林, whose check is still pending.
  check.mockReturnValueOnce(throwError(() => new Error('timeout')) as never);
  await book(guest('林'), guest('周'));
  info.checkAgain();
  expect(policyChecks.map(({ request }) => request.guest.employeeId)).toEqual(['林', '周']);
  expect(info.isChecked()).toBe(false);
});
