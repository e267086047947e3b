/*
 * Checks that InfoSection takes deleted rows out of its list without loading it again. The fake
 * source answers at once, so each state can be read right after `remove`: two rows become one,
 * which is not empty, then none, which is.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, of } from 'rxjs';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { InfoSection } from './info-section';

it('says that the list is empty after its last row was deleted', () => {
  TestBed.configureTestingModule({ providers: [provideOverlays(new FakeOverlays())] });
  const titles = [{ id: '1' }, { id: '2' }];
  const source = { load: () => of(titles), remove: () => of(true), changes: EMPTY };
  const section = TestBed.runInInjectionContext(() => new InfoSection(source));
  section.query();
  const states = titles.map(title => {
    section.remove(title);
    return [section.rows().length, section.isEmpty()];
  });
  expect(states).toEqual([
    [1, false],
    [0, true],
  ]);
});
