export type MasteryTier = {
  readonly title: string;
  /** The lowest display level that holds the title. */
  readonly minLevel: number;
  readonly gradient: readonly [string, string, ...string[]];
  readonly glow: string;
  readonly ink: string;
  readonly pulse: boolean;
  /** Pulses faster. */
  readonly holographic?: boolean;
};

const ROOKIE: MasteryTier = {
  title: 'Rookie',
  minLevel: 1,
  gradient: ['#5B6478', '#8A93A8'],
  glow: '#B6BECE',
  ink: '#0E1220',
  pulse: false,
};

/** Highest first: the first row that a level reaches is its title. */
const MASTERY_TIERS: readonly MasteryTier[] = [
  {
    title: 'Mythic',
    minLevel: 30,
    gradient: ['#FF6CB0', '#9B6CFF', '#3FE0D0'],
    glow: '#E6B8FF',
    ink: '#1B0E2E',
    pulse: true,
    holographic: true,
  },
  { title: 'Legend', minLevel: 20, gradient: ['#F2682C', '#E0322C'], glow: '#FF8A5C', ink: '#2A0E06', pulse: true },
  { title: 'Elite', minLevel: 15, gradient: ['#E0A020', '#F8C233'], glow: '#FFE27A', ink: '#2A1A06', pulse: false },
  { title: 'Master', minLevel: 10, gradient: ['#7B2FF7', '#C24FE0'], glow: '#D8A0FF', ink: '#160631', pulse: false },
  { title: 'Pro', minLevel: 5, gradient: ['#159E97', '#3FE0D0'], glow: '#5BEFD8', ink: '#04201E', pulse: false },
  ROOKIE,
];

/** The mastery tier of a display level (the first level is 1). */
export function titleForLevel(level: number): MasteryTier {
  return MASTERY_TIERS.find((tier) => tier.minLevel <= level) ?? ROOKIE;
}

export function titleNameForLevel(level: number): string {
  return titleForLevel(level).title;
}

/** True when going up from `previous` to `next` earns a new title. */
export function crossedTier(previous: number, next: number): boolean {
  return next > previous && titleForLevel(next) !== titleForLevel(previous);
}
