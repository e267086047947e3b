/*
 * Taps through `AreaPickerComponent` with a small area tree and a clock that the tests control.
 * They check which level the sheet lists after each tap, and that a tap too soon after the last
 * one is ignored.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { ignoreEarlyTaps } from '@app/core/feedback/early-taps';
import { AreaService } from '@app/shared/resources/area.service';
import type { AreaNode } from '@app/shared/resources/records';
import { AreaPickerComponent } from './area-picker.component';

const node = (name: string, ...children: AreaNode[]): AreaNode => ({ code: name, name, children });
/**
 * 东莞市 has one district, which repeats the city's name, so the sheet goes straight on to its towns.
 * 佛山市 has one district too, but with a name of its own, and that one must be listed.
 */
const areas = [
  node(
    '广东省',
    node('东莞市', node('东莞市', node('虎门镇'), node('长安镇'))),
    node('佛山市', node('禅城区', node('祖庙街道'))),
  ),
];

function setUp() {
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: AreaService, useValue: { getAllArea: () => of(areas) } },
    ],
  });
  const fixture = TestBed.createComponent(AreaPickerComponent);
  const rows = () => [
    ...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.nodes button'),
  ];
  const names = () => rows().map(row => row.textContent!.trim());
  let now = 1000;
  // Replaces the clock, so that the time between two taps is exact and no test has to wait.
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  const tap = async (name: string, msLater: number) => {
    await fixture.whenStable();
    now += msLater;
    // A pointer click in a browser has a `detail` of 1 or more, while one made by
    // `element.click()` has 0.
    const tapped = new MouseEvent('click', { bubbles: true, detail: 1 });
    // A name that isn't listed has the index -1, so the tap throws and the test fails instead of
    // passing unnoticed.
    rows()[names().indexOf(name)].dispatchEvent(tapped);
    await fixture.whenStable();
  };
  return { tap, names };
}

beforeAll(ignoreEarlyTaps);
// Gives `performance.now` back its real implementation after each test.
afterEach(() => vi.restoreAllMocks());

it.each([
  ['东莞市', ['虎门镇', '长安镇']],
  ['佛山市', ['禅城区']],
])('after a tap on %s the sheet lists %j', async (city, expected) => {
  const { tap, names } = setUp();
  await tap('广东省', 600);
  await tap(city, 600);
  expect(names()).toEqual(expected);
});

it('the second tap of a double tap on a province chooses none of the cities that the sheet now lists', async () => {
  const { tap, names } = setUp();
  await tap('广东省', 600);
  // The clock goes from 1600 to 2000. After these 400 ms the tap is ignored and the cities stay
  // listed, whereas the test above taps after 600 ms and gets through.
  await tap('佛山市', 400);
  expect(names()).toEqual(['东莞市', '佛山市']);
});
