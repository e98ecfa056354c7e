/** Stops the release of a long press from tapping what the press opened. Only a browser needs this. */
export function ignoreLift(): void {}

/** Keeps work that waits for `InteractionManager` from starving. Only a browser needs this. */
export function hurryInteractions(): void {}
