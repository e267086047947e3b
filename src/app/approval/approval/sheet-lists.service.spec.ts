/*
 * Checks, with a failed and then a successful request, that a list announces each load of its
 * first page.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { ApprovalHttpService } from '../approval-http.service';
import { AuthorizeHttpService } from '../authorize-http.service';
import { SheetListsService } from './sheet-lists.service';

it('`starts$` emits at each reload of a list, even after a failure', () => {
  // Each request takes the next answer. Both arrive synchronously, so the status can be checked
  // right after `refresh()`.
  const answers = [throwError(() => new Error('offline')), of({ content: [], totalPage: 1 })];
  TestBed.configureTestingModule({
    providers: [
      SheetListsService,
      { provide: ApprovalHttpService, useValue: { getApprovalPageList: () => answers.shift() } },
      { provide: AuthorizeHttpService, useValue: {} },
    ],
  });
  const { lists, starts$ } = TestBed.inject(SheetListsService);
  let starts = 0;
  // Subscribes before the first refresh, since `starts$` doesn't replay earlier emissions.
  starts$.subscribe(() => starts++);
  lists.unaudit.refresh();
  expect([lists.unaudit.status(), starts]).toEqual(['failed', 1]);
  lists.unaudit.refresh();
  expect([lists.unaudit.status(), starts]).toEqual(['empty', 2]);
});
