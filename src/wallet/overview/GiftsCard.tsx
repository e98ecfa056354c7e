import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { counted } from '@/core/text/counted';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import type { GiftsOverview } from '@/wallet/giftTypes';

/** The way to the gifts. It shows while gifts are offered, and afterwards as long as the player has any. */
export function GiftsCard({ gifts: { received, sent, config, can_send } }: { readonly gifts: GiftsOverview }) {
  const router = useRouter();
  if (!config?.enabled && received.length === 0 && sent.length === 0) return null;

  const fresh = received.filter(({ status }) => status === 'AVAILABLE').length;
  const canSend = Boolean(config?.enabled && can_send);
  return (
    <View>
      <Card label={fresh > 0 ? `Gifts, ${fresh} new` : 'Gifts'} onPress={() => router.push('/user/wallet/gifts')}>
        <Row gap={space.md}>
          <IconBadge icon="gift" color="accentPink" size={36} />
          <AppText variant="strong">Gifts</AppText>
          {fresh > 0 ? <Pill label={`${fresh} new`} variant="solid" color="cta" textColor="onCta" /> : null}
          <Icon name="chevron-forward" size={18} color="mutedText" style={styles.chevron} />
        </Row>
        <AppText size={13} muted>
          {fresh > 0
            ? `A friend paid your way into a game. You have ${counted(fresh, 'gift')} to use.`
            : "Pay a friend's way into a paid game, new players too. See what friends sent you and what you sent."}
        </AppText>
        <Row wrap gap={space.md} justify={canSend ? 'flex-end' : 'flex-start'} style={canSend && styles.besideButton}>
          <AppText variant="caption" muted>{`Received · ${received.length}`}</AppText>
          <AppText variant="caption" muted>{`Sent · ${sent.length}`}</AppText>
        </Row>
      </Card>
      {/* On top of the card and not inside it: screen readers can't reach a button within a button. */}
      {canSend ? (
        <Button
          label="Send a gift"
          icon="paper-plane"
          variant="cta"
          size="small"
          onPress={() => router.push('/user/wallet/send-gift')}
          style={styles.send}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  chevron: { marginLeft: 'auto' },
  // The button takes the other half.
  besideButton: {
    alignSelf: 'flex-end',
    alignContent: 'center',
    maxWidth: '48%',
    minHeight: 36,
    marginTop: space.xs,
    rowGap: 0,
  },
  send: { position: 'absolute', left: space.lg + 1, bottom: space.lg + 2 },
});
