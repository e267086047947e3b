import { inject, signal } from '@angular/core';
import type { PickHistoryKey } from '@app/core/constants/cache-keys';
import { StorageService } from '@app/core/session/storage.service';
import type { EmployeeSimpleInfo } from '../../records';

const maxColleagues = 12;

/**
 * Keeps only the fields that the list shows. Documents and phone numbers must not be stored on the device.
 */
const rowOf = (colleague: EmployeeSimpleInfo): EmployeeSimpleInfo => ({
  employeeId: colleague.employeeId,
  surnameCn: colleague.surnameCn,
  givenNameCn: colleague.givenNameCn,
  surnameEn: colleague.surnameEn,
  givenNameEn: colleague.givenNameEn,
  departmentName: colleague.departmentName,
  birthday: colleague.birthday,
});

/** Stores on the device which colleagues the user selected last. Must be created in an injection context. */
export class PickHistory {
  private readonly storage = inject(StorageService);
  private readonly loaded = signal<readonly EmployeeSimpleInfo[]>([]);
  private picks: readonly EmployeeSimpleInfo[] = [];
  private key = '';

  /**
   * The colleagues whom the user selected before the page opened. Later selections appear on the next visit
   * only, so that the buttons don't move under the user's finger.
   */
  readonly rows = this.loaded.asReadonly();

  constructor(private readonly name: PickHistoryKey) {}

  async load(isHidden: (employeeId: string) => boolean): Promise<void> {
    const user = await this.storage.getCurrentUser();
    if (!user) return;
    this.key = `${this.name}_${user.id}`;
    const stored = await this.storage.getValue<EmployeeSimpleInfo[]>(this.key);
    this.picks = (stored ?? []).filter(({ employeeId }) => employeeId && !isHidden(employeeId));
    this.loaded.set(this.picks);
  }

  /** Adds the selected colleagues at the start of the history, the last one first. */
  async remember(picked: readonly EmployeeSimpleInfo[]): Promise<void> {
    if (!this.key) return;
    for (const colleague of picked) {
      const others = this.picks.filter(({ employeeId }) => employeeId !== colleague.employeeId);
      this.picks = [rowOf(colleague), ...others].slice(0, maxColleagues);
    }
    await this.storage.saveValue(this.key, this.picks);
  }
}
