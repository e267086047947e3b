/** Response to the request that sends an SMS code. */
export interface VerificationCodeResult {
  /** Seconds to wait before the user can request another code. */
  coolDownTime?: number;
}
