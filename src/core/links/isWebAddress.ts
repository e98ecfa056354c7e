/** Whether an address from outside names a web page: no app, file or script. */
export function isWebAddress(url: string): boolean {
  return /^https?:\/\//i.test(url);
}
