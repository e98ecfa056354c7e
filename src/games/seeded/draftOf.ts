/**
 * A mutable copy of a state, used inside one operation. `Parts` overrides fields that have a mutable type of their own.
 */
export type DraftOf<State, Parts = unknown> = {
  -readonly [Key in Exclude<keyof State, keyof Parts>]: State[Key];
} & Parts;
