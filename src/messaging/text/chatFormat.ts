import { splitLinks } from './splitLinks';

type FormatStyle = { readonly bold: boolean; readonly italic: boolean; readonly strike: boolean };
export type FormatRun = FormatStyle & { readonly text: string };

type Range = { readonly start: number; readonly end: number };

const MARKERS: Readonly<Record<string, keyof FormatStyle | undefined>> = { '*': 'bold', _: 'italic', '~': 'strike' };
const PLAIN: FormatStyle = { bold: false, italic: false, strike: false };
const LETTER_OR_DIGIT = /[\p{L}\p{N}]/u;
const SPACE = /\s/;
const NO_ADDRESS_LEFT = /^[*_~.,!?;:)\]}'"]*$/;

/** The stretches of a text in one style each: *bold*, _italic_ and ~struck~, nested but never across a line break. */
export function chatFormat(value: unknown): FormatRun[] {
  const text = String(value ?? '');
  const links = linkRanges(text);
  const runs: FormatRun[] = [];

  function emit(start: number, end: number, style: FormatStyle): void {
    if (start === end) return;
    const last = runs.at(-1);
    const joinsLast = last?.bold === style.bold && last.italic === style.italic && last.strike === style.strike;
    runs.push({ ...style, text: (joinsLast ? runs.pop()?.text : '') + text.slice(start, end) });
  }

  function scan(range: Range, style: FormatStyle): void {
    let plainFrom = range.start;
    for (let open = range.start; open < range.end; open += 1) {
      const flag = MARKERS[text.charAt(open)];
      const close = flag && !style[flag] ? closingMarker(text, range, open, links) : null;
      if (!flag || close === null) continue;
      emit(plainFrom, open, style);
      scan({ start: open + 1, end: close }, { ...style, [flag]: true });
      plainFrom = close + 1;
      open = close;
    }
    emit(plainFrom, range.end, style);
  }

  scan({ start: 0, end: text.length }, PLAIN);
  return runs;
}

export function stripChatFormat(value: unknown): string {
  return chatFormat(value)
    .map(({ text }) => text)
    .join('');
}

/** Where the run that the marker at `open` starts would end; null when that marker is plain text. */
function closingMarker(text: string, range: Range, open: number, links: readonly Range[]): number | null {
  const marker = text.charAt(open);
  const at = (index: number) => (contains(range, index) ? text.charAt(index) : '');
  const isOuterEdge = (index: number) => at(index) !== marker && !LETTER_OR_DIGIT.test(at(index));
  const isInnerEdge = (index: number) => at(index) !== marker && !SPACE.test(at(index));
  // A marker inside a link is part of the address. One at its very end may close a run around the link.
  const isInAddress = (index: number) =>
    links.some((link) => contains(link, index) && !NO_ADDRESS_LEFT.test(text.slice(index, link.end)));

  if (!isOuterEdge(open - 1) || !isInnerEdge(open + 1) || links.some((link) => contains(link, open))) return null;
  for (let close = open + 2; close < range.end && at(close) !== '\n'; close += 1) {
    if (at(close) === marker && isInnerEdge(close - 1) && isOuterEdge(close + 1) && !isInAddress(close)) return close;
  }
  return null;
}

function linkRanges(text: string): Range[] {
  let end = 0;
  return splitLinks(text).flatMap(({ kind, value }) => {
    end += value.length;
    return kind === 'link' ? [{ start: end - value.length, end }] : [];
  });
}

function contains({ start, end }: Range, index: number): boolean {
  return index >= start && index < end;
}
