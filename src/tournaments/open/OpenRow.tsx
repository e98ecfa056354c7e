import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useClock } from '@/core/device/clock';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Gradient } from '@/kit/controls/Gradient';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';

import type { RowButton } from './openRowTexts';

type Props = {
  readonly picture: ReactNode;
  readonly title: ReactNode;
  readonly button: RowButton;
  readonly onPress: () => void;
  /** The row's lines, which take the card's whole width. */
  readonly children: ReactNode;
};

const TONES = {
  join: { gradient: 'ctaOrange', ink: 'onCta' },
  joined: { gradient: 'primary', ink: 'onPrimary' },
  off: { gradient: 'primaryDisabled', ink: 'onBackground' },
} as const;

/** The card of a group or a board that a player can walk into. */
export function OpenRow({ picture, title, button, onPress, children }: Props) {
  const { gradient, ink } = TONES[button.tone];
  return (
    <Card padding={space.md}>
      <Row gap={space.md}>
        {picture}
        <View style={styles.fill}>{title}</View>
        <Touchable label={button.label} disabled={button.disabled} onPress={onPress}>
          <Gradient colors={gradient} style={styles.button}>
            <AppText weight="semiBold" color={ink}>
              {button.label}
            </AppText>
          </Gradient>
        </Touchable>
      </Row>
      <View style={styles.lines}>{children}</View>
    </Card>
  );
}

/** A countdown that renders alone, and only when its text changes. */
export function TimeLine({ textAt }: { readonly textAt: (nowMs: number) => string }) {
  const text = useClock(textAt);
  return text ? (
    <IconLine icon="time-outline" color="ctaText" weight="medium" tabular>
      {text}
    </IconLine>
  ) : null;
}

export function OpenRowsSkeleton({ round }: { readonly round?: boolean }) {
  return (
    <View accessible role="progressbar" aria-label="Loading" style={styles.skeleton}>
      {[0, 1, 2].map((index) => (
        <Card key={index}>
          <Row gap={space.md}>
            <ShimmerBlock style={[styles.picture, round && styles.round]} />
            <View style={[styles.fill, styles.skeleton]}>
              <ShimmerBlock style={styles.bar} />
              <ShimmerBlock style={[styles.bar, styles.short]} />
            </View>
            <ShimmerBlock style={styles.button} />
          </Row>
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, minWidth: 0 },
  lines: { gap: space.xs },
  button: {
    minWidth: 72,
    minHeight: MIN_TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.md,
    borderRadius: radius.control,
  },
  skeleton: { gap: space.md },
  picture: { width: 48, height: 48, borderRadius: radius.control },
  round: { borderRadius: radius.round },
  bar: { height: 12, borderRadius: radius.round },
  short: { width: '55%' },
});
