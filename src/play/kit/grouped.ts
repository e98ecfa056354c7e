/** Made once: on a phone the making takes longer than many uses, and a rolling score is written in every frame. */
const playersFormat = new Intl.NumberFormat();

/** Numbers as the player's language writes them. */
export function grouped(score: number | string): string {
  return typeof score === 'number' ? playersFormat.format(score) : score;
}

const englishFormat = new Intl.NumberFormat('en-US');

/** With commas, whatever the player's language. */
export function formatScore(score: number): string {
  return englishFormat.format(score);
}
