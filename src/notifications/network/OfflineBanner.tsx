import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useT } from '@/notifications/translations';

import { useNetworkStatus } from './useNetworkStatus';

const LOOKS = {
  offline: {
    icon: 'cloud-offline-outline',
    background: 'offlineBannerBackground',
    border: 'offlineBannerBorder',
    ink: 'offlineBannerText',
  },
  slow: {
    icon: 'cellular-outline',
    background: 'warningBannerBackground',
    border: 'warningBannerBorder',
    ink: 'warningBannerText',
  },
} as const;

/** Says that the network is gone or slow, over the screen or, inline, in its flow. */
export function OfflineBanner({ inline = false }: { readonly inline?: boolean }) {
  const { online, reachable, slow } = useNetworkStatus();
  const kind = !online || !reachable ? 'offline' : slow ? 'slow' : null;
  if (!kind) return null;
  const hint = kind === 'slow' ? 'slowHint' : online ? 'unreachable' : 'offlineHint';
  // The key forgets a dismissal when the problem changes.
  return <Problem key={kind} kind={kind} hint={hint} inline={inline} />;
}

type Props = { readonly kind: keyof typeof LOOKS; readonly hint: string; readonly inline: boolean };

function Problem({ kind, hint, inline }: Props) {
  const { colors } = useAppTheme();
  const t = useT();
  const [isDismissed, setIsDismissed] = useState(false);
  if (isDismissed) return null;

  const { icon, background, border, ink } = LOOKS[kind];
  return (
    <View style={[!inline && styles.overlay, { backgroundColor: colors.surface }]}>
      <Row
        role="status"
        aria-live="polite"
        gap={space.md}
        style={[styles.row, { backgroundColor: colors[background], borderColor: colors[border] }]}
      >
        <Icon name={icon} color={ink} />
        <View style={styles.texts}>
          <AppText variant="label" weight="semiBold" color={ink} numberOfLines={1}>
            {t(`connectivity.${kind}`)}
          </AppText>
          <AppText variant="caption" color={ink} numberOfLines={1}>
            {t(`connectivity.${hint}`)}
          </AppText>
        </View>
        <IconButton icon="close" label="Dismiss" size={32} color={ink} filled onPress={() => setIsDismissed(true)} />
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 8500 },
  row: { minHeight: 50, paddingHorizontal: space.gutter, borderBottomWidth: StyleSheet.hairlineWidth },
  texts: { flex: 1 },
});
