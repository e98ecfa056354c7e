import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { currencyChip } from '@/wallet/currencyChip';
import type { PayoutAccount } from '@/wallet/payoutTypes';

import type { OpenOptions } from './AccountOptionsSheet';
import { AccountSummary } from './AccountSummary';

type Props = {
  readonly account: PayoutAccount;
  readonly onMakeDefault: (account: PayoutAccount) => void;
  readonly onOptions: (options: OpenOptions) => void;
};

const REVIEW_NOTES: Partial<Record<string, { readonly color: 'ctaText' | 'errorText'; readonly text: string }>> = {
  pending: {
    color: 'ctaText',
    text: "Being checked — we're confirming this account is yours (usually under 24 hours). It won't show when you withdraw until it is approved.",
  },
  rejected: {
    color: 'errorText',
    text: "Can't receive withdrawals — we couldn't confirm this account is yours. You can remove it.",
  },
};

/** A tap makes the account the default; a long press or "…" opens its options; a swipe to the left offers removal. */
export function PayoutAccountRow({ account, onMakeDefault, onOptions }: Props) {
  const { colors } = useAppTheme();
  const swipe = useRef<SwipeableMethods>(null);
  // A browser ends a drag with a click, which must not change the default account.
  const isSwiped = useRef(false);
  const note = REVIEW_NOTES[account.review_status ?? ''];
  const open = (asksRemoval: boolean) => onOptions({ account, asksRemoval, closeRow: () => swipe.current?.close() });

  const removeAction = () => (
    <Touchable
      label="Remove this account"
      onPress={() => open(true)}
      style={[styles.remove, { backgroundColor: colors.error }]}
    >
      <Icon name="trash-outline" color="onError" />
      <AppText variant="label" color="onError">
        Remove
      </AppText>
    </Touchable>
  );

  return (
    <Swipeable
      ref={swipe}
      friction={2}
      rightThreshold={48}
      overshootRight={false}
      renderRightActions={removeAction}
      onSwipeableOpenStartDrag={() => (isSwiped.current = true)}
      onSwipeableClose={() => (isSwiped.current = false)}
    >
      {/* The card is translucent, and the red action must not show through it. */}
      <View style={{ backgroundColor: colors.background, borderRadius: radius.card }}>
        <Card padding={0} gap={0} selected={account.preferred === true} style={styles.card}>
          <AccountSummary
            account={account}
            tag={currencyChip(account).label}
            chevron={false}
            onPress={() => isSwiped.current || account.preferred || onMakeDefault(account)}
            onLongPress={() => open(false)}
            style={styles.summary}
          >
            {note ? (
              <AppText variant="caption" color={note.color}>
                {note.text}
              </AppText>
            ) : null}
          </AccountSummary>
          <IconButton
            icon="ellipsis-horizontal"
            label="Account options: set as default or remove"
            onPress={() => open(false)}
          />
        </Card>
      </View>
    </Swipeable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  summary: { flex: 1, paddingRight: 0 },
  remove: {
    width: 88,
    marginLeft: space.sm,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    borderRadius: radius.card,
  },
});
