/** A long text that users must be able to read, with its own line breaks. */
export interface StatementText {
  title: string;
  content: string;
  /** The day of the last change, for a text that names it. */
  updated?: string;
}

/** Shown below each text. */
export const developerName = '澄岚商旅信息技术有限公司';
