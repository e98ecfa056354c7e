/** Always null on a phone, where links arrive through `+native-intent`. */
export function launchAddress(): string | null {
  return null;
}
