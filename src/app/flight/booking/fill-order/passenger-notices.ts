/** Notes for users who book a child or infant fare, by passenger type. */
export const passengerNotices: Readonly<Record<string, { title: string; message: string } | undefined>> = {
  Child: {
    title: '儿童须知',
    message:
      '1. 儿童乘客：登机当天应满2周岁但未满12周岁。<br>2. 登机时出示的证件号码，应与订票时所填证件号码一致。<br>3. 成人儿童必须购买同一舱等的机票。',
  },
  Infant: {
    title: '婴儿须知',
    message:
      '1. 使用婴儿票的乘客：登机当天应满14天但未满2周岁，未满14天的婴儿不能乘机。<br>2. 登机时出示的证件号码，应与订票时所填证件号码一致。<br>3. 婴儿享受婴儿票价格及退改签政策，机建和燃油税免收。',
  },
};
