/** A nationality, with the fields of an entry in the dictionary "Country". */
export interface Nationality {
  id: string;
  code: string;
  nameCn: string;
  nameEn: string;
  memo: string;
  available: boolean;
  seqNo: number;
}

const nationality = (code: string, nameCn: string, seqNo: number, id: string): Nationality => ({
  id,
  code,
  nameCn,
  nameEn: '',
  memo: '',
  available: true,
  seqNo,
});

/** The most frequent nationalities. The country list shows them at the top. */
export const DefaultNationalities: readonly Nationality[] = [
  nationality('CN', '中国', 1, '1695480f-6b26-11e9-84c2-309c230785ab'),
  nationality('HK', '中国香港', 2, '16b33309-6b26-11e9-84c2-309c230785ab'),
  nationality('MO', '中国澳门', 3, '16d0c0fa-6b26-11e9-84c2-309c230785ab'),
  nationality('TW', '中国台湾', 4, '16ef8805-6b26-11e9-84c2-309c230785ab'),
  nationality('US', '美国', 5, '170b0d70-6b26-11e9-84c2-309c230785ab'),
  nationality('GB', '英国', 6, '172ac151-6b26-11e9-84c2-309c230785ab'),
  nationality('JP', '日本', 7, '17465b59-6b26-11e9-84c2-309c230785ab'),
  nationality('AU', '澳大利亚', 12, '17d73c92-6b26-11e9-84c2-309c230785ab'),
  nationality('ES', '西班牙', 670, '1d237e81-6b26-11e9-84c2-309c230785ab'),
];
