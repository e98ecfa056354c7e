/*
 * Advertises the personal account number in one of two layouts, a slim row or a full card with
 * perks. Either one is a single touch target that opens the account number screen, and nothing is
 * requested from the service here.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ACCOUNT_NUMBER_HREF } from '@/wallet/walletRoutes';

/**
 * Each text is also the React key of its pill, so no two may be the same.
 */
const PERKS = ['Any amount', 'Any time', 'Yours to keep', 'Free'];

/** Offers the personal account number to a player who can get one. */
export function StaticAccountPromo({ variant = 'card' }: { readonly variant?: 'card' | 'inline' }) {
  const { colors } = useAppTheme();
  const router = useRouter();
  const open = () => router.push(ACCOUNT_NUMBER_HREF);

  // The hooks stand above this return, so they run in the same order for both variants.
  if (variant === 'inline') {
    return (
      <Card tint="cta" padding={space.md} onPress={open}>
        <Row>
          <Icon name="flash" size={18} color="ctaText" />
          <AppText size={13} style={styles.fill}>
            Top up instantly next time — get your own Brevanto account number. Free.
          </AppText>
          <Icon name="chevron-forward" size={18} color="mutedText" />
        </Row>
      </Card>
    );
  }

  // The bar at the bottom only looks like a button: the press handler sits on the whole card, so a
  // tap on the bar, a perk or the heading does the same thing.
  return (
    <Card label="Get your own Brevanto account number" gap={space.md} onPress={open}>
      <Row gap={space.md} align="flex-start">
        <View style={[styles.flash, { backgroundColor: colors.cta }]}>
          <Icon name="flash" color="onCta" />
        </View>
        <View style={styles.fill}>
          <AppText variant="strong">Get your own account number</AppText>
          <AppText variant="caption" muted>
            Send money from any bank app or USSD and it lands in your wallet instantly.
          </AppText>
        </View>
      </Row>
      <Row wrap gap={space.xs}>
        {PERKS.map((perk) => (
          <Pill key={perk} label={perk} icon="checkmark" color="successBright" size={10} style={styles.perk} />
        ))}
      </Row>
      <Row justify="center" style={[styles.bar, { backgroundColor: colors.primarySurface }]}>
        <AppText variant="strong" size={14} color="accent">
          Get my account number
        </AppText>
        <Icon name="arrow-forward" size={16} color="accent" />
      </Row>
    </Card>
  );
}

/**
 * The bar has a minimum height and not a fixed one, so it can grow when the player's text size is
 * large.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  flash: { width: 40, height: 40, borderRadius: radius.control, alignItems: 'center', justifyContent: 'center' },
  perk: { paddingHorizontal: 6, gap: 2 },
  bar: { minHeight: 40, borderRadius: radius.control },
});
