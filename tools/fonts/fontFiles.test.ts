import { openSync, type Font } from 'fontkit';

import { sourceFaces } from './sourceFaces';

const SAMPLES = {
  Yoruba: 'Ẹ̀ẹ̀ Ẹ́ẹ́ Ọ̀ọ̀ Ọ́ọ́ Ṣṣ Ńń Ǹǹ Ḿḿ m̀ Àà Éé Ìì Úú Adéṣọlá',
  Igbo: 'Ịị Ọọ Ụụ Ṅṅ ị́ ụ̀ Āā',
  Hausa: 'Ɓɓ Ɗɗ Ƙƙ Ƴƴ ʼy r̃',
  Twi: 'Ɛɛ Ɔɔ Ŋŋ ɛ̃ ɔ́',
  money: '₦12,500.00 GH₵ 3,468.79 −$€£',
  signs: '– — ‘’ “” • … › × · © ← ↑ → ↓ ≈ ≤ ⓘ ▶ ○ ★ ✓ ✕',
};

function open(file: string): Font {
  const font = openSync(file);
  if ('fonts' in font) throw new Error(`${file} is a collection.`);
  return font;
}

/** Outline and place of each glyph, with tabular digits as amounts have them. A missing one has no outline. */
function drawn(font: Font, text: string) {
  // fontkit throws on the mark tables of Nunito, in the whole font too.
  const marks = !font.familyName.startsWith('Nunito');
  const { glyphs, positions } = font.layout(text, { tnum: true, mark: marks, mkmk: marks });
  return glyphs.map((glyph, index) => (glyph.id === 0 ? 'missing' : [glyph.path.toSVG(), { ...positions[index] }]));
}

test.each(sourceFaces)('$name draws names, amounts and signs as its whole font does', ({ name, file }) => {
  const whole = open(file);
  const shipped = open(`assets/fonts/text/${name}.ttf`);
  for (const [sample, text] of Object.entries(SAMPLES)) {
    expect({ [sample]: drawn(shipped, text) }).toEqual({ [sample]: drawn(whole, text) });
  }
  for (const entry of ['copyright', 'license', 'licenseURL']) {
    expect(shipped.getName(entry, 'en')).toBe(whole.getName(entry, 'en'));
  }
});
