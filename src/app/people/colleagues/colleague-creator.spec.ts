/*
 * Checks what `ColleagueCreator` does if the response to a create request is lost and the user
 * tries again. Each case has a request, the colleague on record by the second attempt, and the id
 * which that attempt must emit: `known` if the record matches, `new` if the request is sent again.
 * A third attempt must then emit the same id without a further request.
 */
import { TestBed } from '@angular/core/testing';
import { defer, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import type { AddEmployeeRequest, TravelEmployee } from '../records';
import { EmployeeManageHttpService } from './employee-manage-http.service';
import { ColleagueCreator } from './colleague-creator';

const doc = { docType: 'Passport', docNo: 'E1' };
/**
 * The first case has the same full name on record, but split as 欧阳 and 明, so it matches only if
 * the name is compared as a whole.
 */
const inChinese: AddEmployeeRequest = {
  surnameCn: '欧',
  givenNameCn: '阳明',
  departmentId: 'd',
  employeeDocs: [],
};
const inEnglish: AddEmployeeRequest = {
  surnameEn: 'Li',
  givenNameEn: 'Ming',
  departmentId: 'd',
  employeeDocs: [doc],
};
/**
 * Copies the request, so a record differs from it only in the fields passed as `other`.
 */
const recordOf = (request: AddEmployeeRequest, other?: Partial<TravelEmployee>): TravelEmployee => ({
  ...request,
  id: 'known',
  ...other,
});

it.each<[string, AddEmployeeRequest, TravelEmployee | undefined, string]>([
  [
    'uses the colleague who is on record by now',
    inChinese,
    recordOf(inChinese, { surnameCn: '欧阳', givenNameCn: '明' }),
    'known',
  ],
  [
    'uses the colleague on record who has a Chinese name, too',
    inEnglish,
    recordOf(inEnglish, { surnameEn: 'LI', surnameCn: '李' }),
    'known',
  ],
  ['creates the colleague if none is on record', inChinese, undefined, 'new'],
  [
    'creates the colleague if only another department has one of that name',
    inChinese,
    recordOf(inChinese, { departmentId: 'e' }),
    'new',
  ],
  [
    'creates the colleague if the one on record has a document and the new one has none',
    inChinese,
    recordOf(inChinese, { employeeDocs: [doc] }),
    'new',
  ],
  [
    'creates the colleague if the one on record lacks the document',
    inEnglish,
    recordOf(inEnglish, { employeeDocs: [] }),
    'new',
  ],
])(
  'after a lost response to the request for a new colleague, the next attempt %s',
  async (_case, request, known, expected) => {
    const lost = new AppError(ErrorType.http, ErrorCode.offline, '');
    // The first create request fails and the second emits an id. A third one would find no answer
    // and fail.
    const answers = [throwError(() => lost), of('new')];
    const addEmployeeWithoutCheck = vi.fn(() => defer(() => answers.shift()!));
    const rows = known ? [{ ...known, employeeId: known.id }] : [];
    const employees = {
      addEmployeeWithoutCheck,
      getEmployeeSimpleInfoPageWithBookingPermission: () => of({ content: rows }),
      getEmployeeListForTravelInfo: (ids: string[]) => of(ids.map(() => known)),
    };
    TestBed.configureTestingModule({
      providers: [{ provide: EmployeeManageHttpService, useValue: employees }],
    });
    const creator = TestBed.runInInjectionContext(() => new ColleagueCreator());
    // The caller must get the original error. The same failure makes the next attempt look for a
    // record first.
    await expect(firstValueFrom(creator.add(request))).rejects.toBe(lost);
    const ids = [await firstValueFrom(creator.add(request)), await firstValueFrom(creator.add(request))];
    expect(ids).toEqual([expected, expected]);
    // The lost request counts as one call, and only the `new` cases send a second.
    expect(addEmployeeWithoutCheck).toHaveBeenCalledTimes(expected === 'new' ? 2 : 1);
  },
);
