/*
 * Turns an invite code into a card with the game's headline and status, and a press goes to the
 * join route. The looked-up summary decides what is drawn: a shimmer while it is on its way, a
 * plain button or nothing when it is unavailable, and the full card once it is there. The fallback
 * button and the card share one press handler, so both lead to the same place.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Row } from '@/kit/controls/Row';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { inviteHeadline, inviteStatus } from '@/tournaments/inviteTexts';

import { GALLERY } from './attachmentLayout';
import { useInviteSummary } from './useInviteSummary';

type Props = {
  /**
   * Comes out of a message, so it is encoded before it goes into the route; a slash or question
   * mark in it would otherwise change the path.
   */
  readonly code: string;
  /** The text of the button that shows when the invite can't be looked up. */
  readonly fallbackLabel?: string;
};

/** The game behind an invite in a message. It opens the invite whether or not the game still takes players. */
export function InviteLinkCard({ code, fallbackLabel }: Props) {
  const { colors } = useAppTheme();
  const { summary, isUnavailable } = useInviteSummary(code);
  const open = () => router.push(`/user/join/${encodeURIComponent(code)}`);
  if (!summary) {
    // Keeps the card's room, so that the messages above it don't move when it comes.
    if (!isUnavailable) return <ShimmerBlock style={[styles.card, styles.coming]} />;
    // Without a fallback text there is nothing useful to show, and the message stands without a
    // card.
    if (!fallbackLabel) return null;
    return <Button size="small" icon="game-controller" label={fallbackLabel} onPress={open} />;
  }

  // Membership counts as open even when `can_join` is false, so a player who is already in keeps
  // the way to the lobby. With both false the action row is dropped and the icon is muted.
  const isOpen = summary.is_member || summary.can_join;
  // Membership goes first: someone with both flags set sees 'Open lobby', not 'View game'.
  const action = summary.is_member ? 'Open lobby' : 'View game';
  // `||` so that an empty headline is replaced too.
  const headline = inviteHeadline(summary) || 'Brevanto game';
  const status = inviteStatus(summary);
  // The spoken label ends in 'Closed' when there is no action row, because the state is otherwise
  // told by the muted icon and the status text.
  return (
    <Card
      label={`${headline}. ${status}. ${isOpen ? action : 'Closed'}`}
      onPress={open}
      padding={10}
      style={styles.card}
    >
      <Row>
        <IconBadge
          icon={summary.is_leaderboard ? 'trophy' : 'game-controller'}
          color={isOpen ? 'primary' : 'mutedText'}
          size={36}
        />
        <View style={styles.texts}>
          <AppText variant="label" weight="semiBold">
            {headline}
          </AppText>
          {status ? (
            <AppText variant="caption" style={styles.status}>
              {status}
            </AppText>
          ) : null}
        </View>
      </Row>
      {isOpen ? (
        <Row gap={space.xs} justify="center" style={[styles.action, { backgroundColor: colors.primary }]}>
          <AppText variant="label" weight="semiBold" color="onPrimary">
            {action}
          </AppText>
          <Icon name="chevron-forward" size={14} color="onPrimary" />
        </Row>
      ) : null}
    </Card>
  );
}

/**
 * `coming` adds a fixed height to the card's own style, so the shimmer has the same minimum width
 * and corners as the card that replaces it.
 */
const styles = StyleSheet.create({
  card: { minWidth: GALLERY.width, borderRadius: radius.control },
  coming: { height: 115 },
  texts: { flexShrink: 1 },
  status: { opacity: 0.75 },
  action: { minHeight: 32, borderRadius: radius.round },
});
