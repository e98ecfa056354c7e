export type KeyHandlers = {
  /** Returns true when the key was handled. */
  readonly onDown: (key: string, isRepeat: boolean) => boolean;
  readonly onUp: (key: string) => void;
};

/** Does nothing on a phone, which has no keyboard controls. */
export function listenToKeys(_handlers: KeyHandlers): () => void {
  return () => undefined;
}

export function hasKeyboard(): boolean {
  return false;
}
