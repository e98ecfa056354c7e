export type LinkPart =
  | { readonly kind: 'text'; readonly value: string }
  | { readonly kind: 'link'; readonly value: string; readonly href: string };

/** Closing punctuation at the end of a link belongs to the sentence around it. */
const LINK = /((?:https?:\/\/|www\.)[^\s<]+?)(?=[.,!?;:)\]}'"]*(?:\s|$))/i;

export function splitLinks(text: string | null | undefined): LinkPart[] {
  // Splitting at a pattern with one group gives text and links in turn.
  return (text ?? '').split(LINK).flatMap((value, index): LinkPart[] => {
    if (index % 2 === 0) return value ? [{ kind: 'text', value }] : [];
    return [{ kind: 'link', value, href: /^www\./i.test(value) ? `https://${value}` : value }];
  });
}
