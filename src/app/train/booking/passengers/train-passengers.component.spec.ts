/*
 * Clicks the head button with two passengers already in the list and checks the outcome: either
 * the colleague list opens with the right number of free places, or a toast names the ticket
 * limit. Router, toast and HTTP services are stubs, while the passenger service and the travel
 * type are real, so the limit is computed from a real list.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { TravellerService } from '@app/people/travellers/traveller.service';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { TrainTravelTypeService } from '../train-travel-type.service';
import { TrainFillOrderPassengerService } from './train-fill-order-passenger.service';
import { TrainPassengersComponent } from './train-passengers.component';

// With 9 tickets the maximum of 5 passengers decides: 5 - 2 = 3. With 3 tickets the tickets
// decide: 3 - 2 = 1. With 2 or 1 tickets no place is left, and the picker must not open.
it.each([
  [9, 3],
  [3, 1],
  [2, 0],
  [1, 0],
])('with 2 passengers and %i tickets left, the user can choose %i more colleagues', async (seats, more) => {
  const [push, showToast] = [vi.fn(), vi.fn()];
  TestBed.configureTestingModule({
    providers: [
      TrainTravelTypeService,
      { provide: AlertService, useValue: {} },
      { provide: ToastService, useValue: { showToast } },
      { provide: RouterService, useValue: { push } },
      { provide: EmployeeManageHttpService, useValue: {} },
      { provide: TravellerService, useValue: {} },
      { provide: DictionaryService, useValue: { getDictValueAsync: () => of('') } },
    ],
  });
  TestBed.inject(TrainFillOrderPassengerService).select([{ id: '1' }, { id: '2' }]);
  const fixture = TestBed.createComponent(TrainPassengersComponent);
  fixture.componentRef.setInput('seats', seats);
  // On a business trip the head button is rendered only if the policy allows booking for others.
  // Without this input there would be nothing to click.
  fixture.componentRef.setInput('corpTrainPolicy', { canBookingForOthers: true });
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.head')!.click();

  expect(push.mock.calls).toEqual(more ? [['employee-list']] : []);
  if (more) expect(TestBed.inject(EmployeePickerService).maxSelection).toBe(more);
  else expect(showToast).toHaveBeenCalledExactlyOnceWith(`余票不足,只能选择${seats}位乘客`);
});
