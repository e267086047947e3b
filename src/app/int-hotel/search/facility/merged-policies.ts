import type { IntHotelPolicy } from '../../records';

const lastKinds = ['General', 'Other'];

/** Merges the texts of policies of the same type. General policies go last, and only if they have a text. */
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
