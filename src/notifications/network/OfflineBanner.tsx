import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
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
  /** One thin line over the top edge of a game, only as wide as its text: in landscape the clock is further right. */
  readonly inGame?: boolean;
};

/** Says that the network is gone or slow, and pushes the screen down, so that its header stays whole. */
export function OfflineBanner({ inGame = false }: Props) {
  const { online, slow } = useNetworkStatus();
  const kind = !online ? 'offline' : slow ? 'slow' : null;
  // The key resets the banner, so a dismissed one returns when the problem changes.
  return <Problem key={kind} kind={kind} inGame={inGame} />;
}

function Problem({ kind, inGame }: Required<Props> & { readonly kind: keyof typeof LOOKS | null }) {
  const { colors } = useAppTheme();
  const t = useT();
  const [isDismissed, setIsDismissed] = useState(false);
  // The screen moves when a line comes or goes, and a finger must not land on what has just got there.
  useDoubleTapShield(!inGame && !isDismissed);
  if (!kind || isDismissed) return null;

  const { icon, background, border, ink } = LOOKS[kind];
  const { styles, sizes } = inGame ? SLIM : FULL;
  return (
    <View style={[styles.place, { backgroundColor: colors.surface }]}>
      <Row
        role="status"
        aria-live="polite"
        gap={sizes.gap}
        style={[styles.row, { backgroundColor: colors[background], borderColor: colors[border] }]}
      >
        <Icon name={icon} size={sizes.icon} color={ink} />
        <View style={styles.texts}>
          <AppText size={sizes.label} weight="semiBold" color={ink} allowFontScaling={!inGame}>
            {t(`connectivity.${kind}`)}
          </AppText>
          {inGame ? null : (
            <AppText variant="caption" color={ink}>
              {t(`connectivity.${kind}Hint`)}
            </AppText>
          )}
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

const FULL = {
  sizes: { gap: space.md, icon: 20, label: 13, close: 32, cross: 16 },
  styles: StyleSheet.create({
    place: {},
    row: { paddingHorizontal: space.gutter, paddingVertical: space.xs, borderBottomWidth: StyleSheet.hairlineWidth },
    // One line where the window is wide enough for it.
    texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.sm },
  }),
};

const SLIM = {
  sizes: { gap: space.sm, icon: 12, label: 10, close: 16, cross: 12 },
  styles: StyleSheet.create({
    place: {
      position: 'absolute',
      top: 0,
      left: 0,
      zIndex: 8500,
      borderBottomRightRadius: space.sm,
      // Keeps the cross from taking the touches of a button below it.
      overflow: 'hidden',
    },
    row: { height: 18, paddingLeft: space.gutter, paddingRight: space.xs, borderBottomWidth: StyleSheet.hairlineWidth },
    texts: {},
  }),
};
