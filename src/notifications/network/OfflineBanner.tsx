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

type Props = {
  /** Pushes the screen down. Otherwise it is one thin line over the screen, whose buttons stay visible below it. */
  readonly inline?: boolean;
  /** Only as wide as its text: in landscape a game's clock is at the top edge, further right. */
  readonly inGame?: boolean;
};

/** Says that the network is gone or slow. */
export function OfflineBanner(placement: Props) {
  const { online, reachable, slow } = useNetworkStatus();
  const kind = !online || !reachable ? 'offline' : slow ? 'slow' : null;
  if (!kind) return null;
  const hint = kind === 'slow' ? 'slowHint' : online ? 'unreachable' : 'offlineHint';
  // The key resets the banner, so a dismissed one returns when the problem changes.
  return <Problem key={kind} kind={kind} hint={hint} {...placement} />;
}

function Problem({
  kind,
  hint,
  inline = false,
  inGame,
}: Props & { readonly kind: keyof typeof LOOKS; readonly hint: string }) {
  const { colors } = useAppTheme();
  const t = useT();
  const [isDismissed, setIsDismissed] = useState(false);
  if (isDismissed) return null;

  const { icon, background, border, ink } = LOOKS[kind];
  const { styles, sizes } = inline ? FULL : SLIM;
  const line = { color: ink, numberOfLines: 1, allowFontScaling: inline };
  return (
    <View style={[!inline && OVERLAY, !inline && !inGame && ACROSS, { backgroundColor: colors.surface }]}>
      <Row
        role="status"
        aria-live="polite"
        gap={sizes.gap}
        style={[styles.row, { backgroundColor: colors[background], borderColor: colors[border] }]}
      >
        <Icon name={icon} size={sizes.icon} color={ink} />
        <View style={styles.texts}>
          <AppText {...line} size={sizes.label} weight="semiBold" style={WHOLE}>
            {t(`connectivity.${kind}`)}
          </AppText>
          <AppText {...line} size={sizes.hint} style={SHRINKS}>
            {t(`connectivity.${hint}`)}
          </AppText>
        </View>
        <IconButton
          icon="close"
          label="Dismiss"
          size={sizes.close}
          iconSize={sizes.cross}
          color={ink}
          filled
          onPress={() => setIsDismissed(true)}
        />
      </Row>
    </View>
  );
}

const OVERLAY = {
  position: 'absolute',
  top: 0,
  left: 0,
  zIndex: 8500,
  maxWidth: '100%',
  borderBottomRightRadius: space.sm,
  // Keeps the cross from taking the touches of a button below it.
  overflow: 'hidden',
} as const;
const ACROSS = { right: 0, borderBottomRightRadius: 0 } as const;
const WHOLE = { flexShrink: 0 } as const;
const SHRINKS = { flexShrink: 1 } as const;

const FULL = {
  sizes: { gap: space.md, icon: 20, label: 13, hint: 12, close: 32, cross: 16 },
  styles: StyleSheet.create({
    row: { minHeight: 50, paddingHorizontal: space.gutter, borderBottomWidth: StyleSheet.hairlineWidth },
    texts: { flex: 1 },
  }),
};

const SLIM = {
  sizes: { gap: space.sm, icon: 12, label: 10, hint: 10, close: 16, cross: 12 },
  styles: StyleSheet.create({
    row: { height: 18, paddingLeft: space.gutter, paddingRight: space.xs, borderBottomWidth: StyleSheet.hairlineWidth },
    texts: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', gap: space.sm },
  }),
};
