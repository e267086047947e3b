/*
 * Checks which page receives the colleagues when a booking and a travel approval listen at once,
 * and which defaults the picker fills in.
 */
import { EmployeePickerService } from './employee-picker.service';
import type { TravelEmployee } from '../records';

const employee = (id: string): TravelEmployee => ({ id });

it('returns colleagues picked for a travel approval to its page, not to the booking', () => {
  const picker = new EmployeePickerService();
  const received: string[] = [];
  const listen = (page: string) => {
    picker.watchEmployeesSelecting().subscribe(([{ id }]) => received.push(`${page} ${id}`));
    picker.watchEmployeeAdding().subscribe(({ id }) => received.push(`${page} +${id}`));
  };
  // The flag is still false here, so `listen` gets the booking observables.
  // `watchEmployeesSelecting` chooses when it is called, not when a colleague arrives.
  listen('booking');
  picker.setup([], {}, undefined, true);
  listen('approval');

  picker.selectEmployees([employee('1')]);
  picker.selectEmployees([employee('2')]);
  // Delivering colleague 1 cleared the flag, so 2 went to the booking. The approval needs a new
  // `setup` to get 3.
  picker.setup([], {}, undefined, true);
  picker.addEmployee(employee('3'));
  picker.addEmployee(employee('4'));
  expect(received).toEqual(['approval 1', 'booking 2', 'approval +3', 'booking +4']);
});

it('has no limit and empty settings unless the page gives some', () => {
  const picker = new EmployeePickerService();
  picker.setup(['1'], null, 'Hotel', false, 0);
  expect([picker.maxSelection, picker.config, picker.ignoreIds]).toEqual([Infinity, {}, ['1']]);
});
