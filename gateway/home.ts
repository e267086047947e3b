/*
 * Serves the banners of the home screen, their pictures and a few small web pages. The `signedIn`
 * handlers return data or URLs built from the request's `origin`, and those gateway URLs lead back
 * to paths under `open`. A path therefore has to change in both places.
 */
import { readFileSync } from 'node:fs';
import type { Banner } from '../src/app/tabs/home/home-banner/banner.ts';
import { RawAnswer } from './area.ts';
import type { Area } from './area.ts';

/**
 * Maps each URL path to its SVG text. The files are read once, while the module loads, so a
 * missing file makes the import fail, and an edited picture shows only after a restart.
 */
const pictures = Object.fromEntries(
  ['standards', 'receipts'].map(name => [
    `/v1/banners/${name}.svg`,
    readFileSync(new URL(`./banners/${name}.svg`, import.meta.url), 'utf8'),
  ]),
);

/**
 * The picture of the first banner is a file of the app. The other pictures come from the gateway and need
 * absolute URLs, because the phone app isn't loaded from the gateway.
 */
const bannersAt = (origin: string): Banner[] => [
  { imageUrl: 'assets/imgs/banner/home.png', bannerJumpType: 'None', jumpUrl: '', appId: '' },
  {
    imageUrl: `${origin}/v1/banners/standards.svg`,
    bannerJumpType: 'Web',
    jumpUrl: `${origin}/v1/pages/standards`,
    appId: '',
  },
  {
    imageUrl: `${origin}/v1/banners/receipts.svg`,
    bannerJumpType: 'MiniProgram',
    jumpUrl: 'pages/invoice/index?from=home',
    appId: 'gh_4f82c1d07b3e',
  },
];

/**
 * Both parameters go into the HTML unescaped, so they must be valid markup. The empty `data:,`
 * icon keeps browsers from requesting a favicon.
 */
const page = (title: string, text: string): RawAnswer =>
  new RawAnswer(
    'text/html; charset=utf-8',
    `<!doctype html><html lang="zh-CN"><meta name="viewport" content="width=device-width"><title>${title}</title>
<link rel="icon" href="data:,"><body style="margin:0;font-family:sans-serif;background:#f5f6f8">
<header class="header" style="display:flex;gap:12px;padding:12px;background:#fff"><a class="back_icon" href="/" aria-label="返回">‹ 返回</a>${title}</header>
<p style="padding:0 12px">${text}</p></body></html>`,
  );

/**
 * The spread adds one handler per entry of `pictures`, so a new name there needs no route here.
 */
export const homeArea: Area = {
  open: {
    ...Object.fromEntries(
      Object.entries(pictures).map(([path, picture]) => [
        path,
        () => new RawAnswer('image/svg+xml', picture),
      ]),
    ),
    '/v1/pages/standards': () => page('差旅标准', '出差前请先查看本单位的差旅标准，超标预订需要授权。'),
    '/v1/cars/home': () => page('用车', '请选择上车地点。'),
    '/v1/cars/orders': () => page('用车订单', '暂无用车订单。'),
  },
  signedIn: {
    '/front/v1/bannerConfig/searchBannerConfig': ({ origin }) => bannersAt(origin),
    '/front/v1/car/yuexing/home': ({ origin }) => `${origin}/v1/cars/home`,
    '/front/v1/car/yuexing/order': ({ origin }) => `${origin}/v1/cars/orders`,
  },
};
