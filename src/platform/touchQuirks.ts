/** After a long press has opened something, keeps the finger's lift from tapping it. The phone never does that. */
export function ignoreLift(): void {}

/** Keeps work that waits for `InteractionManager` from starving. The phone runs it at once. */
export function hurryInteractions(): void {}
