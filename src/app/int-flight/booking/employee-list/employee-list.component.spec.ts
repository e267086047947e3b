/*
 * Runs the colleague page through one whole visit with two seats: tick a recent colleague, receive
 * two newly created ones, then confirm. The services around the page are faked, while the
 * passenger service and the selection service are real, so the new colleagues arrive as they would
 * from the editor.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NEVER, of } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import { CommonFlightSelectService } from '../common-flight-select.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { EmployeeListComponent } from './employee-list.component';

/**
 * The id doubles as the given name, so a row's label reveals whom it shows. The `id` property
 * matters too: the page ignores passenger updates without it.
 */
const person = (id: string) => ({ id, employeeId: id, surnameCn: '员工', givenNameCn: id });

it('a colleague who was just created is ticked if there is a seat left', async () => {
  const toasts: string[] = [];
  const chosen: unknown[] = [];
  TestBed.configureTestingModule({
    providers: [
      {
        provide: ActivatedRoute,
        useValue: { snapshot: { queryParams: { maxSelect: '2', ignoreIds: ['9'] } } },
      },
      { provide: RouterService, useValue: { back: () => undefined } },
      { provide: ToastService, useValue: { showToast: (text: string) => toasts.push(text) } },
      { provide: AuthService, useValue: { loginUserInfo: of({ corpConfig: { corpType: 'Government' } }) } },
      {
        provide: StorageService,
        useValue: {
          getCurrentUser: async () => ({ id: 'me' }),
          getValue: async () => [person('1')],
          saveValue: async () => undefined,
          sessionChange$: NEVER,
        },
      },
      {
        provide: EmployeeManageHttpService,
        useValue: {
          getEmployeeSimpleInfoPageWithBookingPermission: () =>
            of({ totalElements: 4, content: ['1', '2', '3', '9'].map(person) }),
        },
      },
    ],
  });
  const fixture = TestBed.createComponent(EmployeeListComponent);
  // The selection service replays nothing, so the test must subscribe before it confirms the
  // choice.
  TestBed.inject(CommonFlightSelectService)
    .watchSelect()
    .subscribe(list => chosen.push(list));
  const page: HTMLElement = fixture.nativeElement;
  // Colleague 7 is labelled "员工7", so the third character is the id. This works for one-digit ids
  // only.
  const ticked = () =>
    [...page.querySelectorAll('ion-checkbox')].map(
      box => `${box.textContent!.trim().slice(2, 3)}${box.checked ? '✓' : ''}`,
    );
  // The search starts after the stored history has loaded, hence the wait. Of 1, 2, 3 and 9, the
  // list drops 9 as ignored and 1 as recently chosen.
  await vi.waitFor(() => expect(ticked()).toEqual(['2', '3']));
  page.querySelector<HTMLElement>('app-recent-colleagues button')!.click();

  const editor = TestBed.inject(CommonFlightPassengerService);
  // With colleague 1 ticked, 7 takes the second and last seat. Colleague 8 is still added at the
  // top of the list, but ticking it is refused with the message.
  editor.updatePassenger(person('7'));
  editor.updatePassenger(person('8'));
  await fixture.whenStable();
  expect(ticked()).toEqual(['8', '7✓', '2', '3']);
  expect(toasts).toEqual(['最多选择2人']);
  // The fake organisation may create employees, so it is the full selection, 2 of 2, that turns
  // `canAdd` off.
  expect(page.textContent).not.toContain('新增员工');

  page.querySelector<HTMLElement>('.mvr-foot ion-button')!.click();
  expect(chosen).toEqual([[person('1'), person('7')]]);
});
