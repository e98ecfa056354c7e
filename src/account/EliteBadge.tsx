import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export const ELITE_GOLD = '#E3B341';

/** The Elite marker. It goes after a player's name, inside the same text element. */
export function EliteBadge({ on }: { readonly on: boolean | null | undefined }) {
  const { dark } = useAppTheme();
  if (!on) return null;
  // The gold is too faint on the light theme's surfaces.
  const ink = dark ? ELITE_GOLD : 'ctaText';
  return (
    <AppText size={11} weight="bold" color={ink} role="img" aria-label="Elite player">
      {' ·\u00a0🏆\u00a0Elite'}
    </AppText>
  );
}
