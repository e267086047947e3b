/** A note for users who book a flight that leaves within two hours. */
export const nearDepartureText =
  '1.购票前请先到值机柜台确认出票后仍有时间值机（支付成功后需5分钟内完成出票）。<br><br>2.若出票失败，订单自动取消并全额退款，若已出票，退改损失需自行承担。';
