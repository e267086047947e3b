import type { IntHotelPolicy } from '../../records';

const lastKinds = ['General', 'Other'];

/**
 * Joins the texts of all policies of the same type, so that each type appears once. The types "General" and
 * "Other" come last, and only if they have a text.
 */
export function mergedPolicies(policies: readonly IntHotelPolicy[]): IntHotelPolicy[] {
  const texts = new Map<string, string>();
  for (const { policyType, descriptionCn = '' } of policies) {
    texts.set(policyType, (texts.get(policyType) ?? '') + descriptionCn);
  }
  const kinds = [...texts.keys()].filter(kind => !lastKinds.includes(kind));
  return [...kinds, ...lastKinds.filter(kind => texts.get(kind))].map(policyType => ({
    policyType,
    descriptionCn: texts.get(policyType),
  }));
}
