/** One entry for each kind of organisation that has its own customer-service number. */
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
   * What a test server does when the user pays for a flight. "Stub": it only simulates the purchase of the
   * ticket. "Really": it buys a real ticket, so the app warns the user before the payment.
   */
  ticketingApply: string;
  ticketingCallback: string;
}
