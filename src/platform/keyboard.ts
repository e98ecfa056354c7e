export type KeyHandlers = {
  /** True when the key means something here. */
  readonly onDown: (key: string, isRepeat: boolean) => boolean;
  readonly onUp: (key: string) => void;
};

/** A phone is played by touch. */
export function listenToKeys(_handlers: KeyHandlers): () => void {
  return () => undefined;
}

export function hasKeyboard(): boolean {
  return false;
}
