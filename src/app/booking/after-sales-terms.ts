import { escapeHtml } from '@app/core/feedback/escape-html';

/** The content of the alert in which the user confirms a refund or a change. */
export interface AfterSalesTerms {
  /** Lines that say what is refunded or changed: the travellers and their trips, or the rooms and nights. */
  about: readonly string[];
  /** The fees, and the amounts that the user will get back, such as "退票费" with "￥624". */
  costs: readonly AfterSalesCost[];
}

export interface AfterSalesCost {
  name: string;
  text: string;
}

/** True if the costs are the same, so that the user need not confirm them again. */
export const areSameTerms = (one: AfterSalesTerms, other: AfterSalesTerms): boolean =>
  JSON.stringify(one.costs) === JSON.stringify(other.costs);

/** The terms as the HTML of an alert. Beside a changed amount stands the earlier one from `before`. */
export function termsMessage({ about, costs }: AfterSalesTerms, before?: AfterSalesTerms): string {
  const earlier = ({ name, text }: AfterSalesCost) => {
    const old = before?.costs.find(cost => cost.name === name);
    return old && old.text !== text ? `（原${old.text}）` : '';
  };
  return [
    ...about.map(line => `<p>${escapeHtml(line)}</p>`),
    ...costs.map(cost => {
      const text = escapeHtml(`${cost.text}${earlier(cost)}`);
      // Amounts are bold; texts, such as a fare rule, are not.
      return `<p class="cost">${escapeHtml(cost.name)} ${text.startsWith('￥') ? `<b>${text}</b>` : text}</p>`;
    }),
  ].join('');
}
