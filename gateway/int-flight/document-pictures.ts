const documents: Record<string, [title: string, hue: number]> = {
  Passport: ['护照 PASSPORT', 350],
  HKMAPassCard: ['往来港澳通行证', 210],
  HomeReturnCard: ['港澳居民来往内地通行证', 30],
  TaiwanPassCard: ['往来台湾通行证', 190],
  TaiwanCard: ['台湾居民来往大陆通行证', 150],
};

/**
 * Draws a sample passport or other travel document. The red frame shows users where their own document has
 * their name in Latin letters, as they must enter it for a flight.
 */
export function documentPicture(file: string): string {
  const [title, hue] = documents[file.replace('.png', '')] ?? ['证件', 0];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200" font-family="sans-serif">
<rect width="320" height="200" rx="12" fill="hsl(${hue} 45% 92%)"/><text x="20" y="32" font-size="15" fill="hsl(${hue} 45% 30%)">${title}</text>
<rect x="20" y="50" width="84" height="108" rx="6" fill="#fff"/><circle cx="62" cy="88" r="18" fill="hsl(${hue} 20% 70%)"/>
<path d="M32 150a30 30 0 0 1 60 0z" fill="hsl(${hue} 20% 70%)"/>
<rect x="116" y="56" width="184" height="54" rx="6" fill="none" stroke="#d52a25" stroke-width="2"/>
<g font-size="13" fill="#1f2329"><text x="124" y="77">姓/Surname LIN</text><text x="124" y="99">名/Given names ZHIYUAN</text><text x="124" y="134">E00000000</text></g></svg>`;
}
