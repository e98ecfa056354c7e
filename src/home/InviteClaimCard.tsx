import { Text } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly token: string;
  /** The last moment for it, as ISO-8601 text. */
  readonly until: string | null;
  readonly onClaimed: () => void;
};

/** Where a player adds a friend's code; a plain text until its area is built. */
export function InviteClaimCard(_props: Props) {
  const { colors } = useAppTheme();
  return (
    <Text style={{ color: colors.onBackground, fontFamily: appFonts.lexend.bold, fontSize: 18, textAlign: 'center' }}>
      Were you invited?
    </Text>
  );
}
