/** For sorting by name. Kept, because on a phone each `localeCompare` would build a collator of its own. */
export const compareNames = new Intl.Collator().compare;
