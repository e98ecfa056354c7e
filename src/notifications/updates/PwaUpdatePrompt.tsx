/** A phone takes its updates another way; only a page could offer to reload itself. */
export function PwaUpdatePrompt() {
  return null;
}
