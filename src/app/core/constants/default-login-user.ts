/** Placeholder until the signed-in employee has loaded. */
export const DefaultLoginUser = {
  id: 'default_id',
  customerId: 'default_id',
  surnameCn: '尊敬的',
  givenNameCn: '客户',
  code: 'default_code',
  corpId: 'default_id',
  corpName: '*****公司',
  corpShortName: '*****公司',
  corpConfig: {
    nameCn: '*****公司',
    businessUnit: 'TMC',
    corpType: 'Corporation',
    bizTypes: 'Flight,IntHotel,Train,Hotel,Insurance,Pickup,CommonOrder,IntFlight',
    corpPayMode: 'CorpCredit',
  },
} as const;
