/*
 * Renders the window with a stubbed reply and checks which numbers it lists and in which order.
 */
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { of } from 'rxjs';
import { CommonInfoHttpService } from '../common-info-http.service';
import { ServerNumbersComponent } from './server-numbers.component';

it('lists the kinds of users that have a number, but never civil servants', () => {
  // The reply is in a different order from the expected lines. It also has an empty number and a
  // kind that the window doesn't list, so one comparison covers sorting and both reasons to skip
  // an entry.
  const numbers = [
    { corpType: 'GovernmentSK', serviceNumber: '4' },
    { corpType: 'SK', serviceNumber: '3' },
    { corpType: 'Government', serviceNumber: '' },
    { corpType: 'Corporation', serviceNumber: '1' },
  ];
  // An empty object will do for the `ModalController`, since the test never closes the window.
  TestBed.configureTestingModule({
    providers: [
      { provide: ModalController, useValue: {} },
      { provide: CommonInfoHttpService, useValue: { getCommonInfoAllCorpType: () => of({ numbers }) } },
    ],
  });
  const fixture = TestBed.createComponent(ServerNumbersComponent);
  // `of` replies synchronously, so one round of change detection renders the lines without
  // waiting.
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  const lines = [...host.querySelectorAll('p')].map(line => line.textContent?.trim());
  expect(lines).toEqual(['企业机构:1', '个人会员:3']);
  expect(host.querySelector('a')?.getAttribute('href')).toBe('tel:1');
});
