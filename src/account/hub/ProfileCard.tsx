/*
 * Shows who is signed in: a pressable row with avatar, name and handle that opens the profile
 * editor, and under it the verification chips. Missing fields fall back step by step, so the card
 * can be drawn from an empty user too. The phone chip is a button while the phone is unverified;
 * the email chip gets no handler and stays a plain pill.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { EDIT_PROFILE_ROUTE } from '@/account/accountRoutes';
import { EliteBadge } from '@/account/EliteBadge';
import { ProfileAvatar } from '@/account/ProfileAvatar';
import type { AuthUser } from '@/core/auth/authSlice';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';

export function ProfileCard({ user, isElite }: { readonly user: AuthUser; readonly isElite: boolean }) {
  // `join` writes a missing name as empty text, and `trim` removes the space left over: no first
  // name and the last name "Ada" give " Ada", then "Ada". With both missing the result is empty,
  // so the next line moves on to the username and then to "Welcome".
  const fullName = [user.first_name, user.last_name].join(' ').trim();
  const name = fullName || user.username || 'Welcome';
  // With neither username nor email the whole line is left out, and the elite badge inside it goes
  // too.
  const handle = user.username ? `@${user.username}` : user.email;
  // The flag is text, not a boolean: a missing value or anything but "Yes" counts as unverified.
  const isPhoneVerified = user.is_phone_verified === 'Yes';
  // The chips are outside the card's button: a screen reader can't reach a button nested in another.
  return (
    <Card padding={0} gap={0}>
      <ListRow
        leading={<ProfileAvatar uri={user.avatar} size={64} badge="pencil" />}
        title={
          <AppText variant="heading" numberOfLines={1}>
            {name}
          </AppText>
        }
        onPress={() => router.push(EDIT_PROFILE_ROUTE)}
        style={styles.person}
      >
        {handle ? (
          <AppText muted numberOfLines={1}>
            {handle}
            <EliteBadge on={isElite} />
          </AppText>
        ) : null}
      </ListRow>
      <Row wrap style={styles.chips}>
        <VerificationChip label="Email" verified={user.is_email_verified === 'Yes'} />
        <VerificationChip
          label="Phone"
          verified={isPhoneVerified}
          onPress={isPhoneVerified ? undefined : () => router.push('/user/account/verify-phone')}
        />
      </Row>
    </Card>
  );
}

type ChipProps = { readonly label: string; readonly verified: boolean; readonly onPress?: () => void };

function VerificationChip({ label, verified, onPress }: ChipProps) {
  const pill = verified ? (
    <Pill label={`${label} verified`} icon="checkmark-circle" color="success" size={12} />
  ) : (
    <Pill label={`${label} unverified`} icon="alert-circle" color="warning" size={12} />
  );
  // With no handler the pill stands alone, so it isn't announced as a button that does nothing.
  if (!onPress) return pill;
  return (
    <Touchable label={`Verify your ${label.toLowerCase()}`} onPress={onPress} style={styles.link}>
      {pill}
      <Icon name="chevron-forward" size={14} color="ctaText" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  person: { padding: space.lg, paddingBottom: space.md, gap: space.lg },
  chips: { paddingHorizontal: space.lg, paddingBottom: space.lg },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});
