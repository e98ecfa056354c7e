import { trimTrailing } from '@/core/text/textUtils';

import { CLOSING_PUNCTUATION, splitLinks } from './splitLinks';

type FormatStyle = { readonly bold: boolean; readonly italic: boolean; readonly strike: boolean };
export type FormatRun = FormatStyle & { readonly text: string };

const MARKERS: Readonly<Record<string, keyof FormatStyle | undefined>> = { '*': 'bold', _: 'italic', '~': 'strike' };
const PLAIN: FormatStyle = { bold: false, italic: false, strike: false };
const LETTER_OR_DIGIT = /[\p{L}\p{N}]/u;
const SPACE = /\s/;

/** The stretches of a text in one style each: *bold*, _italic_ and ~struck~, nested but never across a line break. */
export function chatFormat(value: unknown): FormatRun[] {
  const text = String(value ?? '');
  const closings = closingMarkers(text);
  const runs: FormatRun[] = [];

  function emit(start: number, end: number, style: FormatStyle): void {
    if (start === end) return;
    const last = runs.at(-1);
    const joinsLast = last?.bold === style.bold && last.italic === style.italic && last.strike === style.strike;
    runs.push({ ...style, text: (joinsLast ? runs.pop()?.text : '') + text.slice(start, end) });
  }

  function scan(start: number, end: number, style: FormatStyle): void {
    let plainFrom = start;
    for (let open = start; open < end; open += 1) {
      const flag = MARKERS[text.charAt(open)];
      const close = closings.get(open) ?? end;
      if (!flag || style[flag] || close >= end) continue;
      emit(plainFrom, open, style);
      scan(open + 1, close, { ...style, [flag]: true });
      plainFrom = close + 1;
      open = close;
    }
    emit(plainFrom, end, style);
  }

  scan(0, text.length, PLAIN);
  return runs;
}

export function stripChatFormat(value: unknown): string {
  return chatFormat(value)
    .map(({ text }) => text)
    .join('');
}

/** By each marker that can start a run, the marker that would end it. One pass from the end finds them all. */
function closingMarkers(text: string): Map<number, number> {
  const places = placesOf(text);
  const closings = new Map<number, number>();
  let nearest: Record<string, number | undefined> = {};
  for (let index = text.length - 1; index >= 0; index -= 1) {
    const marker = text.charAt(index);
    if (marker === '\n') nearest = {};
    if (!MARKERS[marker]) continue;
    const [before, after, place] = [text.charAt(index - 1), text.charAt(index + 1), places.charAt(index)];
    const isOuterEdge = (beside: string) => beside !== marker && !LETTER_OR_DIGIT.test(beside);
    const isInnerEdge = (beside: string) => beside !== marker && !SPACE.test(beside);
    const close = nearest[marker];
    if (close && place === OUTSIDE && isOuterEdge(before) && isInnerEdge(after)) closings.set(index, close);
    if (place !== ADDRESS && isInnerEdge(before) && isOuterEdge(after)) nearest[marker] = index;
  }
  return closings;
}

const [OUTSIDE, ADDRESS, LINK_END] = ['-', 'a', 'e'];

/**
 * For each character, whether it stands in a link. A marker inside one is part of the address; one at its very end may
 * close a run around the link.
 */
function placesOf(text: string): string {
  const places = splitLinks(text).map(({ kind, value }) => {
    if (kind === 'text') return OUTSIDE.repeat(value.length);
    const address = trimTrailing(value, Object.keys(MARKERS).join('') + CLOSING_PUNCTUATION);
    return ADDRESS.repeat(address.length).padEnd(value.length, LINK_END);
  });
  return places.join('');
}
