/*
 * Renders the fee window with one row that names no colours and one that names two, then looks up
 * the texts by CSS class.
 */
import { TestBed } from '@angular/core/testing';
import { FeeDetailListComponent } from './fee-detail-list.component';

it('a fee has the colours of its row, or else the colour of prices', async () => {
  const fixture = TestBed.createComponent(FeeDetailListComponent);
  const items = [
    { title: '票面价', price: 1050, count: 2 },
    { title: '税费', price: 300, count: 2, priceColor: 'dark', countColor: 'grey' },
  ];
  fixture.componentRef.setInput('details', { title: '订单明细', list: [{ items }] });
  await fixture.whenStable();
  const colouredTexts = (colour: string) =>
    [...fixture.nativeElement.querySelectorAll(`.${colour}`)].map(({ textContent }) => textContent.trim());
  // The first row sets neither colour, so its price and its count both fall back to `mvr-price`.
  expect(colouredTexts('mvr-price')).toEqual(['￥1050', 'x 2']);
  expect(colouredTexts('dark')).toEqual(['￥300']);
  expect(colouredTexts('grey')).toEqual(['x 2']);
});
