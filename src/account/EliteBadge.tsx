import { AppText } from '@/kit/controls/AppText';
import { inkOf } from '@/kit/theme/paint';
import { useAppTheme } from '@/kit/theme/useAppTheme';

export const ELITE_GOLD = '#E3B341';

/** The Elite marker. It goes after a player's name, inside the same text element. */
export function EliteBadge({ on }: { readonly on: boolean | null | undefined }) {
  const theme = useAppTheme();
  if (!on) return null;
  return (
    <AppText size={11} weight="bold" color={inkOf(theme, ELITE_GOLD)} role="img" aria-label="Elite player">
      {' · 🏆 Elite'}
    </AppText>
  );
}
