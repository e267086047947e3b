import { environment } from '@app/core/config/environment';
import { longNameText } from '../passenger-rules';

const rules = `1. 必须用英文字母填写，并确保与乘机所持证件一致。
2. 英文姓名：
（1）持护照的旅客按护照所示分别填写姓和名，中间名填入First Name（名），不区分大小写。例如：MILLER ANNA MARIE，Last Name（姓）填写MILLER，First Name（名）填写ANNA MARIE。
（2）${longNameText}
（3）特殊字符“.”和“-”：在Last Name（姓）中省略，在First Name（名）中用空格代替。例如：O.BRIEN MARY-ANN，Last Name（姓）填写OBRIEN，First Name（名）填写MARY ANN。`;

const samples: [caption: string, file: string][] = [
  ['护照', 'Passport.png'],
  ['港澳通行证', 'HKMAPassCard.png'],
  ['回乡证', 'HomeReturnCard.png'],
  ['台湾通行证', 'TaiwanPassCard.png'],
  ['台胞证', 'TaiwanCard.png'],
];

/** Help text in HTML: how to write a passenger's name, with pictures that show where documents contain it. */
export const nameNotice = [
  ...rules.split('\n').map(rule => `<p>${rule}</p>`),
  ...samples.map(
    ([caption, file]) =>
      `<p>${caption}</p><img src="${environment.fileHost}/docs/${file}" alt="${caption}" width="100%">`,
  ),
].join('');
