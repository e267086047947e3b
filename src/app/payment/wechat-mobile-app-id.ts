/** The app's WeChat mobile application, under which the app on the phone pays. */
export const WechatMobileAppId = 'wx8c07e5b3d91f42a6';
