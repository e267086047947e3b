/*
 * Checks how unpaid orders are summed up and how banners become WeChat elements. The banner tests
 * put their own `.wx-div-` elements into the document first, because `setupWxConfig` skips a
 * banner without one.
 */
import { TestBed } from '@angular/core/testing';
import { HomeBannerService } from './home-banner/home-banner.service';
import { unpaidSummary } from './basic-info/unpaid-summary';

// Counts of 0 or undefined drop out before the products are compared. So Hotel 2 with Flight 0
// still names Hotel, while Hotel 2 and Flight 1 add up to 3 with an empty `bizType`.
it.each([
  [
    [
      ['Hotel', 2],
      ['Flight', 0],
    ],
    { bizType: 'Hotel', count: 2 },
  ],
  [
    [
      ['Hotel', 2],
      ['Flight', 1],
      ['Train', undefined],
    ],
    { bizType: '', count: 3 },
  ],
  [
    [
      ['Hotel', 0],
      ['Flight', undefined],
    ],
    undefined,
  ],
] as const)('the unpaid orders %j show as %j', (counts, summary) => {
  expect(unpaidSummary(counts.map(([bizType, count]) => ({ bizType, count })))).toEqual(summary);
});

it("only a banner that opens a mini program gets WeChat's element, and its texts are escaped", () => {
  TestBed.configureTestingModule({ providers: [HomeBannerService] });
  document.body.innerHTML = '<div class="wx-div-1"></div><div class="wx-div-2"></div>';
  const hostile = '"><b class="injected">';
  TestBed.inject(HomeBannerService).setupWxConfig([
    { imageUrl: 'a.png', bannerJumpType: 'MiniProgram', jumpUrl: 'pages/a', appId: 'gh_a' },
    { imageUrl: hostile, bannerJumpType: 'MiniProgram', jumpUrl: hostile, appId: 'gh_b' },
    { imageUrl: 'c.png', bannerJumpType: 'Web', jumpUrl: 'https://c.example' },
  ]);
  // One element is left of three banners: the first has no `.wx-div-0` to go into, and the third
  // is of type Web.
  const tags = document.querySelectorAll('wx-open-launch-weapp');
  expect([tags.length, tags[0].getAttribute('username'), tags[0].getAttribute('path')]).toEqual([
    1,
    'gh_b',
    `${hostile}.html`,
  ]);
  // Script content isn't decoded when the page is parsed, so the escaped picture address appears
  // as markup only after a second parse.
  const template = tags[0].querySelector('script')!.textContent!;
  const shown = new DOMParser().parseFromString(template, 'text/html');
  expect(shown.querySelector('img')!.getAttribute('src')).toBe(hostile);
  expect([document.querySelector('.injected'), shown.querySelector('.injected')]).toEqual([null, null]);
});

// The suffix goes in front of the query and isn't added twice. An empty path stays empty, because
// the pattern needs at least one character.
it.each([
  ['pages/a', 'pages/a.html'],
  ['pages/a?id=1', 'pages/a.html?id=1'],
  ['pages/a.html?id=1', 'pages/a.html?id=1'],
  ['', ''],
])("the path %j of a mini program is %j for WeChat's element", (jumpUrl, path) => {
  TestBed.configureTestingModule({ providers: [HomeBannerService] });
  document.body.innerHTML = '<div class="wx-div-0"></div>';
  TestBed.inject(HomeBannerService).setupWxConfig([
    { imageUrl: 'a.png', bannerJumpType: 'MiniProgram', jumpUrl, appId: 'gh_a' },
  ]);
  expect(document.querySelector('wx-open-launch-weapp')!.getAttribute('path')).toBe(path);
});
