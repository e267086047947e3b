/** Response to sending a verification code. */
export interface VerificationCodeResult {
  /** Whole seconds before another code may be sent. */
  coolDownTime?: number;
}
