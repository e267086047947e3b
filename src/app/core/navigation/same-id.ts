type Id = string | number | null | undefined;

/** Whether both ids belong to the same record. The URL holds text, while the gateway may send a number. */
export const isSameId = (one: Id, other: Id): boolean =>
  one !== undefined && one !== null && String(one) === String(other);

export const includesId = (ids: Iterable<Id>, id: Id): boolean => [...ids].some(one => isSameId(one, id));
