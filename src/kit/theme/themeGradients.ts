/** The stops of a linear gradient, first to last; whoever draws it chooses the direction. */
export type GradientStops = readonly [string, string, ...string[]];

/**
 * `satisfies` checks that each entry has at least two stops but keeps the key names, so a
 * misspelled gradient name fails to compile; annotating the constant as a Record of strings would
 * lose that. A flat backdrop still needs two stops, so `authBackdrop` repeats '#010922'.
 */
export const darkGradients = {
  primary: ['#9D4EDD', '#7032E2'],
  primaryDisabled: ['#5A24B8', '#3D1373'],
  primaryHero: ['#7032E2', '#5A24B8'],
  onboardingBackdrop: ['#261863', '#261863'],
  authBackdrop: ['#010922', '#010922'],
  onboardingCard: ['rgba(59,42,138,0.4)', 'rgba(25,18,74,0.55)'],
  cardScrim: ['rgba(0,0,0,0)', 'rgba(0,0,0,0.7)'],
  walletCard: ['#7032E2', '#28208C'],
  walletPill: ['#AAD9D9', '#6198FB'],
  walletCardActive: ['#8B5CF6', '#6D28D9', '#4C1D95'],
  walletCardInactive: ['#3a2d6e', '#28208C'],
  cardOverlayScrim: ['rgba(0,0,0,0.2)', 'rgba(0,0,0,0.7)'],
  leaderboardCard: ['#1A1440', '#0D0B2E'],
  featuredCardPurple: ['#3D1373', '#6A2DC9', '#8B4CE8'],
  featuredCardAmber: ['#8B5A10', '#B87A1A', '#D4911F'],
  featuredCardTeal: ['#0A4040', '#127272', '#189E9E'],
  featuredCardOcean: ['#0A2A4D', '#125C8A', '#1E8AC4'],
  featuredCardSunset: ['#4A1538', '#B5365A', '#E8913C'],
  featuredCardBilliard: ['#06231A', '#0E5A3A', '#1C8C5E'],
  featuredCardJungle: ['#04201A', '#0E5C4A', '#16A86F'],
  featuredCardRoyal: ['#2A1259', '#6A2DB0', '#D4AF37'],
  featuredCardCosmic: ['#070725', '#3B1A8A', '#19C8FF'],
  featuredButtonOrange: ['#EAA329', '#D4911F'],
  featuredButtonPurple: ['#7032E2', '#5A24B8'],
  gameCardBlue: ['#6DD5FA', '#2980B9'],
  gameCardPurple: ['#A770EF', '#CF8BF3'],
  gameCardAmber: ['#F6D365', '#FDA085'],
  gameCardGreen: ['#43E97B', '#38F9D7'],
  lobbyFilling: ['#3D1373', '#7032E2'],
  lobbyStarted: ['#EAA329', '#D4911F'],
  lobbyEnded: ['#1A1440', '#3D1373'],
  lobbySettled: ['#0A4040', '#189E9E'],
  lobbyCancelled: ['#3D1373', '#1A1440'],
  tournamentDetailScrim: ['rgba(1, 9, 34, 0.0)', 'rgba(1, 9, 34, 0.95)'],
  ctaOrange: ['#EAA329', '#D4911F'],
} satisfies Record<string, GradientStops>;

/**
 * The dark set decides which names exist. Values widen to `GradientStops`, so a theme may give a
 * gradient another number of stops.
 */
export type AppThemeGradients = Record<keyof typeof darkGradients, GradientStops>;

/**
 * The spread has to come first, because later keys win: `primary` starts at '#8E47E0' here, while
 * `walletCard` keeps its dark stops. A gradient added to the dark set therefore shows unchanged in
 * the light theme until it is overridden below.
 */
export const lightGradients: AppThemeGradients = {
  ...darkGradients,
  primary: ['#8E47E0', '#7032E2'],
  primaryDisabled: ['#C9B6F1', '#A78BE0'],
  authBackdrop: ['#F7F8FA', '#FFFFFF'],
  cardScrim: ['rgba(0,0,0,0)', 'rgba(0,0,0,0.55)'],
  tournamentDetailScrim: ['rgba(38, 24, 99, 0.0)', 'rgba(38, 24, 99, 0.95)'],
};
