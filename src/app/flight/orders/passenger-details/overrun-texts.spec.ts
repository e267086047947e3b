/*
 * Runs the same five texts through both functions with no flag set, then with one flag at a time,
 * so the flag alone decides what comes back.
 */
import { corporateOverrunTexts, governmentOverrunTexts } from './overrun-texts';

const texts = {
  lowPriceWarningMsg: '有低价',
  lowPriceReasonText: '赶时间',
  preDaysWarningMsg: '未提前',
  discountOverrunWarningMsg: '折扣高',
  discountOverrunReasonText: '售完',
};

it.each([
  [{}, [], [], [], []],
  [
    { lowPriceOverrun: true },
    ['有低价', '未提前', '折扣高'],
    ['未定低价原因:赶时间', '未预订指定折扣以下原因:售完'],
    ['有低价'],
    ['赶时间'],
  ],
  [
    { discountOverrun: true },
    ['有低价', '未提前', '折扣高'],
    ['未定低价原因:赶时间', '未预订指定折扣以下原因:售完'],
    [],
    [],
  ],
])(
  'shows the violations and reasons of %j',
  (flags, corporate, corporateReasons, government, governmentReasons) => {
    // `texts` holds no reason for `preDays`, so three warnings come with two reasons: the
    // undefined one is filtered out.
    const info = { ...texts, ...flags };
    expect(corporateOverrunTexts(info)).toEqual({ warnings: corporate, reasons: corporateReasons });
    expect(governmentOverrunTexts(info)).toEqual({ warnings: government, reasons: governmentReasons });
  },
);
