/*
 * Turns a referral summary into two figures, friends joined and bonus earned, followed by a list
 * of the friends. Amounts and wording come from the helpers in referralTexts, so a row and the
 * profile sheet it opens describe a friend in the same way. Pressing a row converts the referral
 * to a sheet user and passes it to showPlayer, whose sheet is rendered once, after the list.
 */
import { StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import type { Referral, ReferralSummary } from '@/home/referralTypes';
import { DividedRows } from '@/home/sections/DividedRows';
import { usePlayerSheet } from '@/home/usePlayerSheet';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { EmptyState } from '@/kit/data/EmptyState';
import { space } from '@/kit/theme/tokens';
import { PlayerAvatar } from '@/messaging/PlayerAvatar';
import { PlayerName } from '@/messaging/PlayerName';
import { UserProfileSheet } from '@/messaging/profile/UserProfileSheet';

import { earnedList, earnedText, joinedText, referralToSheetUser, statusLook } from './referralTexts';

/**
 * An undefined summary means that no load has delivered yet. The reward flag changes only the text
 * of the empty state.
 */
type Props = { readonly summary: ReferralSummary | undefined; readonly hasReward: boolean };

/** The friends who joined with the player's code, and what they brought. */
export function YourReferrals({ summary, hasReward }: Props) {
  // This hook has to stay above the early return below, since React needs the same hooks to run on
  // every render.
  const { showPlayer, sheet } = usePlayerSheet();
  // Amounts are in minor units and stay separate per currency, because adding them across
  // currencies would have no meaning.
  const earned = summary ? earnedList(summary).map(([currency, amount]) => formatMoneyMinor(amount, currency)) : [];
  // A total of zero is not enough for the empty state: if some bonus is recorded, the figures are
  // still shown.
  if (!summary || (summary.total_referrals <= 0 && earned.length === 0)) {
    return (
      <Card padding={0}>
        <EmptyState
          icon="people-outline"
          title="No referrals yet"
          text={
            hasReward ? 'Share your code to start earning rewards.' : 'Share your code to invite your first friend.'
          }
        />
      </Card>
    );
  }
  // Several currencies are stacked with line breaks, and "0" stands in when there are none. One
  // long amount shrinks the whole figure: "₦1,700.60" has 9 characters and keeps the usual size,
  // while "₦12,345.67" has 10 and brings it down to 15.
  return (
    <>
      <Row align="stretch" gap={space.md}>
        <Stat value={String(summary.total_referrals)} label="Friends joined" />
        <Stat
          value={earned.join('\n') || '0'}
          label="Bonus earned"
          // "₦12,345,678.90" then fits on one line of the smallest phone.
          size={earned.some((amount) => amount.length > 9) ? 15 : undefined}
        />
      </Row>
      {summary.referrals.length > 0 ? (
        <Card padding={0} gap={0}>
          <DividedRows>
            {summary.referrals.map((referral) => (
              <FriendRow
                key={referral.id}
                referral={referral}
                onPress={() => showPlayer(referralToSheetUser(referral))}
              />
            ))}
          </DividedRows>
        </Card>
      ) : null}
      <UserProfileSheet {...sheet} />
    </>
  );
}

function Stat({ value, label, size }: { readonly value: string; readonly label: string; readonly size?: number }) {
  return (
    <Card gap={0} style={styles.stat}>
      <AppText variant="title" size={size} center tabular>
        {value}
      </AppText>
      <AppText variant="caption" muted center>
        {label}
      </AppText>
    </Card>
  );
}

/**
 * The avatar is given no picture, only an initial taken from the trimmed name: " yaw" gives "Y"
 * and a blank name gives "?". The amount is left out when earnedText returns an empty string, so a
 * friend who is not yet qualified shows just the status pill.
 */
function FriendRow({ referral, onPress }: { readonly referral: Referral; readonly onPress: () => void }) {
  const { name, email } = referral;
  const { label, icon, color } = statusLook(referral);
  const earned = earnedText(referral);
  return (
    <ListRow
      label={`View ${name}`}
      onPress={onPress}
      leading={<PlayerAvatar uri={null} initials={name.trim().charAt(0).toUpperCase() || '?'} size={40} />}
      title={
        <PlayerName variant="strong" numberOfLines={1}>
          {name}
        </PlayerName>
      }
      subtitle={email}
      subtitleLines={1}
      trailing={
        <View style={styles.end}>
          <Pill label={label} icon={icon} color={color} />
          {earned ? <AppText variant="label" color="successText" tabular>{`+${earned}`}</AppText> : null}
        </View>
      }
      chevron
    >
      <AppText variant="caption" muted>
        {joinedText(referral)}
      </AppText>
    </ListRow>
  );
}

const styles = StyleSheet.create({
  stat: { flex: 1, justifyContent: 'center' },
  end: { alignItems: 'flex-end', gap: 2 },
});
