/*
 * Draws the hotel pictures as SVG text when they are requested, so no image files are needed. A
 * picture's address holds its kind and a seed; pictureUrl writes that address, and picture reads
 * both back, derives a hue from the seed and picks one of the drawings. Nothing is stored: the
 * same address gives the same picture because the variation comes from pseudoRandom with the seed.
 */
import { RawAnswer } from '../area.ts';
import type { Call } from '../area.ts';
import { pseudoRandom } from '../pseudo-random.ts';

const path = '/domestic-hotel-resource/v1/picture';

/**
 * An empty origin gives a relative address. The kind and the seed aren't encoded, so they must
 * contain only characters that can stand in a query, such as letters, digits and hyphens.
 */
export const pictureUrl = (origin: string, kind: string, seed: string): string =>
  `${origin}${path}?kind=${kind}&seed=${seed}`;

/**
 * Captions for the kinds that are drawn as a hall. A kind that is missing here gets the caption
 * 其他.
 */
const names: Record<string, string> = {
  DiningRoom: '餐厅',
  Relaxation: '休闲',
  MeetingRoom: '会议室',
  Lobby: '大堂',
  Entertainment: '健身',
  Bar: '酒廊',
  PublicArea: '公共区域',
  ViewSpot: '周边',
};

function facade(hue: number, seed: string): string {
  // Five to seven floors.
  const floors = 5 + (pseudoRandom(seed, 'floors') % 3);
  // Six windows a floor, counted from the bottom left. Index 7 is the second window of the second
  // floor: x = 152 + 31 = 183, y = 214 - 26 = 188.
  const windows = Array.from({ length: floors * 6 }, (_, index) => {
    const isLit = pseudoRandom(seed, index) % 3 === 0;
    const [x, y] = [152 + (index % 6) * 31, 214 - Math.floor(index / 6) * 26];
    return `<rect x="${x}" y="${y}" width="18" height="15" rx="2" fill="${isLit ? '#ffe9b0' : `hsl(${hue} 30% 78%)`}"/>`;
  }).join('');
  // Makes the building as tall as its windows need. With five floors the roof is at 224 - 130 = 94
  // and the top row at 110; with seven they are at 42 and 58, so the gap stays 16.
  const top = 224 - floors * 26;
  return `<rect width="480" height="320" fill="hsl(${hue} 55% 86%)"/><circle cx="400" cy="64" r="26" fill="#fff" opacity=".8"/>
<path d="M0 250q120-50 240-20t240-10v100H0z" fill="hsl(${hue + 60} 28% 70%)"/>
<rect x="138" y="${top}" width="204" height="${270 - top}" rx="6" fill="hsl(${hue} 22% 58%)"/>${windows}
<rect x="216" y="238" width="48" height="32" rx="3" fill="hsl(${hue} 30% 34%)"/><rect y="270" width="480" height="50" fill="hsl(${hue} 10% 64%)"/>`;
}

/**
 * The window is left or right of the bed. The bed reaches from x = 132 to 348, and the window ends
 * at 130 or begins at 350, so they don't overlap.
 */
const bedroom = (hue: number, seed: string): string =>
  `<rect width="480" height="320" fill="hsl(${hue} 24% 88%)"/><rect y="236" width="480" height="84" fill="hsl(${hue + 20} 26% 68%)"/>
<rect x="${pseudoRandom(seed, 'window') % 2 ? 34 : 350}" y="44" width="96" height="120" rx="4" fill="hsl(205 60% 84%)" stroke="#fff" stroke-width="6"/>
<rect x="140" y="104" width="200" height="92" rx="10" fill="hsl(${hue} 26% 48%)"/>
<rect x="132" y="168" width="216" height="92" rx="10" fill="#fff"/><rect x="132" y="206" width="216" height="56" rx="8" fill="hsl(${hue} 42% 62%)"/>
<rect x="156" y="156" width="76" height="34" rx="10" fill="#f7f9fc"/><rect x="248" y="156" width="76" height="34" rx="10" fill="#f7f9fc"/>`;

/**
 * `name` goes into the SVG as it is, so it must not contain markup characters.
 */
const hall = (hue: number, name: string): string =>
  `<rect width="480" height="320" fill="hsl(${hue} 30% 84%)"/><path d="M0 236h480v84H0z" fill="hsl(${hue} 18% 62%)"/>
<path d="M90 0v50M240 0v36M390 0v50" stroke="hsl(${hue} 20% 50%)" stroke-width="3"/>
<path d="M66 74a24 24 0 0 1 48 0zM216 60a24 24 0 0 1 48 0zM366 74a24 24 0 0 1 48 0z" fill="#ffe2a0"/>
<rect x="90" y="196" width="300" height="56" rx="8" fill="hsl(${hue} 34% 44%)"/>
<text x="240" y="233" text-anchor="middle" font-family="sans-serif" font-size="24" fill="#fff">${name}</text>`;

/** The picture of an issued invoice, the same for every order. */
const invoice = `<rect width="480" height="320" fill="#fffdf7"/><path d="M160 62h160M160 67h160M24 90h432v206H24zM24 150h432M24 246h432M300 90v156" fill="none" stroke="#a33b2e" stroke-width="2"/>
<text x="240" y="50" text-anchor="middle" font-family="sans-serif" font-size="26" fill="#a33b2e">电子发票</text>`;

/** Draws a picture from the seed, so each hotel has its own and always the same. */
export function picture({ query }: Call): RawAnswer {
  const { kind = '', seed = '' } = query;
  // One hue for the whole picture; the drawings vary only its saturation and lightness, or shift
  // it a little, to keep the colours in harmony.
  const hue = pseudoRandom(seed) % 360;
  const drawing =
    kind === 'Appearance'
      ? facade(hue, seed)
      : kind === 'Room'
        ? bedroom(hue, seed)
        : kind === 'Invoice'
          ? invoice
          : hall(hue, names[kind] ?? '其他');
  return new RawAnswer(
    'image/svg+xml',
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 320" width="480" height="320">${drawing}</svg>`,
    true,
  );
}

/**
 * Uses the same constant as pictureUrl, so the addresses and the route can't drift apart.
 */
export const pictureCalls = { [path]: picture };
