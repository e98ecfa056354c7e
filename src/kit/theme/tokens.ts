/** Distances in points, in steps of 4. `gutter` is the margin between a screen's content and its edge. */
export const space = { xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32, gutter: 16 } as const;

/** Corner radii: `control` for fields and buttons, `card` for cards, `sheet` for sheets and dialogs. */
export const radius = { control: 12, card: 16, sheet: 24, round: 999 } as const;

/** The smallest side of anything a thumb must hit, in points. */
export const MIN_TOUCH = 44;

export type FontWeight = 'regular' | 'medium' | 'semiBold' | 'bold' | 'extraBold';

export const typeScale = {
  /** A balance or a result. */
  display: { size: 32, weight: 'bold' },
  /** The title of a tab's root screen. */
  title: { size: 24, weight: 'bold' },
  /** The title of a section, a sheet or an empty state. */
  heading: { size: 17, weight: 'bold' },
  /** The title of a card or a row, and the label of a button. */
  strong: { size: 15, weight: 'semiBold' },
  body: { size: 14, weight: 'regular' },
  /** The label of a field or a chip. */
  label: { size: 13, weight: 'medium' },
  caption: { size: 12, weight: 'regular' },
  /** Small capitals above a value or a group of rows. */
  overline: { size: 11, weight: 'semiBold' },
} as const satisfies Record<string, { size: number; weight: FontWeight }>;

export type TextVariant = keyof typeof typeScale;
