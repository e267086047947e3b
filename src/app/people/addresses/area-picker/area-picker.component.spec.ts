import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { AreaService } from '@app/shared/resources/area.service';
import type { AreaNode } from '@app/shared/resources/records';
import { AreaPickerComponent } from './area-picker.component';

const node = (name: string, ...children: AreaNode[]): AreaNode => ({ code: name, name, children });
const areas = [
  node(
    '广东省',
    node('东莞市', node('东莞市', node('虎门镇'), node('长安镇'))),
    node('佛山市', node('禅城区', node('祖庙街道'))),
  ),
];

it.each([
  ['东莞市', ['虎门镇', '长安镇']],
  ['佛山市', ['禅城区']],
])('after a tap on %s the sheet lists %j', async (city, expected) => {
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
  for (const name of ['广东省', city]) {
    await fixture.whenStable();
    // Waits before the next tap: the list of cities reuses the buttons of the provinces, and a button ignores
    // a second tap for 350 ms.
    await new Promise(done => setTimeout(done, 400));
    rows()
      .find(row => row.textContent!.trim() === name)!
      .click();
  }
  await fixture.whenStable();
  expect(rows().map(row => row.textContent!.trim())).toEqual(expected);
});
