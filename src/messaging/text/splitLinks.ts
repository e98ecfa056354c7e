import { trimTrailing } from '@/core/text/textUtils';

export type LinkPart =
  | { readonly kind: 'text'; readonly value: string }
  | { readonly kind: 'link'; readonly value: string; readonly href: string };

/** A link up to the next white space or "<". It has at least one character after its beginning. */
const LINK = /((?:https?:\/\/|www\.)[^\s<])([^\s<]*)/gi;

/** At the end of a link these belong to the sentence around it. */
export const CLOSING_PUNCTUATION = `.,!?;:)]}'"`;

export function splitLinks(text: string | null | undefined): LinkPart[] {
  const whole = text ?? '';
  const parts: LinkPart[] = [];
  let end = 0;

  function addText(until: number): void {
    if (until > end) parts.push({ kind: 'text', value: whole.slice(end, until) });
  }

  for (const { 0: found, 1: beginning = '', 2: rest = '', index } of whole.matchAll(LINK)) {
    if (whole.charAt(index + found.length) === '<') continue;
    const value = beginning + trimTrailing(rest, CLOSING_PUNCTUATION);
    addText(index);
    parts.push({ kind: 'link', value, href: /^www\./i.test(value) ? `https://${value}` : value });
    end = index + value.length;
  }
  addText(whole.length);
  return parts;
}
