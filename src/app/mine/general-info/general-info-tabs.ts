export type GeneralInfoType = 'traveller' | 'address' | 'invoice';

export interface GeneralInfoTab {
  type: GeneralInfoType;
  title: string;
  /** The analytics event that is sent when the user chooses the tab. */
  event: string;
}

export const GeneralInfoTabs: readonly GeneralInfoTab[] = [
  { type: 'traveller', title: '旅客', event: 'CommonFrequency' },
  { type: 'address', title: '地址', event: 'CommonAddress' },
  { type: 'invoice', title: '发票', event: 'CommonInvoice' },
];
