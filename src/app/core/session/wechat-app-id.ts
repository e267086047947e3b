/** The app's WeChat web application. */
export const WechatAppId = 'wx5d2f8a90c41be637';
