/** WeChat's id of this web app. */
export const WechatAppId = 'wx5d2f8a90c41be637';
