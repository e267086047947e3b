/** A legal text that users can read in the app. Line breaks in `content` are kept. */
export interface StatementText {
  title: string;
  content: string;
  /** The date of the last change. Absent if the text doesn't show it. */
  updated?: string;
}

/** The company name shown below legal texts, such as the privacy policy. */
export const developerName = '澄岚商旅信息技术有限公司';
