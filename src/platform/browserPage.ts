/** An app is no page in a browser. */
export function browserAgent(): string {
  return '';
}

export function pageAddress(): string {
  return '';
}
