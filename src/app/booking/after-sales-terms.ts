import { escapeHtml } from '@app/core/feedback/escape-html';

/** What somebody agrees to with a refund or a change, in the words of the question. */
export interface AfterSalesTerms {
  /** Who or which room, and which trip or nights: a line each. */
  about: readonly string[];
  /** The fees, or what comes back, as far as the gateway tells it: "退票费" and "￥624". */
  costs: readonly ApplicationCost[];
}

export interface ApplicationCost {
  name: string;
  text: string;
}

/** Whether a "yes" to one is a "yes" to the other. */
export const areSameTerms = (one: AfterSalesTerms, other: AfterSalesTerms): boolean =>
  JSON.stringify(one.costs) === JSON.stringify(other.costs);

/** The terms as the message of an alert. Costs that aren't those of `before` stand beside the earlier ones. */
export function termsMessage({ about, costs }: AfterSalesTerms, before?: AfterSalesTerms): string {
  const earlier = ({ name, text }: ApplicationCost) => {
    const old = before?.costs.find(cost => cost.name === name);
    return old && old.text !== text ? `（原${old.text}）` : '';
  };
  return [
    ...about.map(line => `<p>${escapeHtml(line)}</p>`),
    ...costs.map(cost => {
      const text = escapeHtml(`${cost.text}${earlier(cost)}`);
      // Rules are to be read, sums to be seen.
      return `<p class="cost">${escapeHtml(cost.name)} ${text.startsWith('￥') ? `<b>${text}</b>` : text}</p>`;
    }),
  ].join('');
}
