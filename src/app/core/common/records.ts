/** The customer-service numbers by kind of organisation. A kind without its own number has no entry. */
export interface CorpServiceNumbers {
  numbers: { corpType: string; serviceNumber: string }[];
}

/** Current time of the server, in a format that dayjs parses. */
export type ServerTime = string | number;

export interface UpdateOperation {
  /**
   * "UpdateShell": the user has to install a new version of the phone app. "UpdateWeb" and
   * "UpdateWebSilence": the app loads new web content, with a progress window or without. Anything else means
   * no update.
   */
  type: string;
  /** Oldest first. `content` holds the release notes, separated by "#". */
  updateHistory?: { content?: string }[];
}

export interface StubConfig {
  enabled: boolean;
  /**
   * The purchase of the ticket when the user pays for a flight on a test server. "Stub": the server only
   * simulates it. "Really": the server buys a real ticket, so the app warns the user before the payment.
   */
  ticketingApply: string;
  ticketingCallback: string;
}
