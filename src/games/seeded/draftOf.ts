/** A copy of a record that one operation still changes; `Parts` are what it holds in a changeable form of its own. */
export type DraftOf<State, Parts = unknown> = {
  -readonly [Key in Exclude<keyof State, keyof Parts>]: State[Key];
} & Parts;
