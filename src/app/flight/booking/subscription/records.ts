/** A type of message that WeChat may send about a booking. */
export interface WechatNotificationScene {
  name: string;
  templateId: string;
}

export interface SubscribedScenesRequest {
  appType: string;
  orderId: string;
  scenes: string[];
  openId: string;
}
