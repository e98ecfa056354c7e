/** Game pieces take one colour and derive every highlight and shade from it. Other forms than #RRGGBB come back as they are. */

/** Mixes a colour with white by `share`, from 0 to 1; a negative share mixes it with black. */
export function lighten(color: string, share: number): string {
  const channels = channelsOf(color);
  if (!channels) return color;
  const digits = channels.map((channel) => {
    const moved = share >= 0 ? channel + (255 - channel) * share : channel * (1 + share);
    return Math.min(255, Math.max(0, Math.round(moved)))
      .toString(16)
      .padStart(2, '0');
  });
  return `#${digits.join('')}`;
}

export function darken(color: string, share: number): string {
  return lighten(color, -share);
}

export function withAlpha(color: string, alpha: number): string {
  const channels = channelsOf(color);
  return channels ? `rgba(${channels.join(', ')}, ${Math.min(1, Math.max(0, alpha))})` : color;
}

/** Whether white text reads better on this colour than black text. */
export function isDark(color: string): boolean {
  const [red = 255, green = 255, blue = 255] = channelsOf(color) ?? [];
  return 0.299 * red + 0.587 * green + 0.114 * blue < 110;
}

function channelsOf(color: string): number[] | null {
  const digits = color.replace('#', '');
  return digits.length === 6 ? [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16)) : null;
}
