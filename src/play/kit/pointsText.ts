/** The text of a score float: "+90", or "+90  ×1.5" in a combo. */
export function pointsText(points: number, multiplier: number): string {
  return multiplier > 1 ? `+${points}  ×${multiplier}` : `+${points}`;
}
