import { StyleSheet } from 'react-native';

import { selectCanGiftIn } from '@/core/money/walletSlice';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { useCopy } from '@/kit/controls/useCopy';
import { radius, space } from '@/kit/theme/tokens';
import { Countdown } from '@/play/kit/Countdown';
import { useAppSelector } from '@/store/hooks';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import { inviteInfoOf } from '@/tournaments/inviteTexts';

import { canBeGifted } from './lobbyRules';
import type { Lobby } from './useLobby';

export function InviteCard({ snapshot, lobby }: { readonly snapshot: GroupSnapshot; readonly lobby: Lobby }) {
  const { copied, copy } = useCopy();
  const canGift = useAppSelector(selectCanGiftIn(inviteInfoOf(snapshot).currency));
  const code = snapshot.group.invite_code ?? '';
  return (
    <Card>
      <Row>
        <Icon name="people" size={18} color="accent" />
        <AppText variant="strong" header>
          Invite friends
        </AppText>
      </Row>
      <AppText variant="label" weight="regular" muted>
        Share this code so friends land in the same group.
      </AppText>
      <Row align="stretch" wrap>
        <Card
          tint="primary"
          label={copied ? 'Invite code copied' : `Copy the invite code ${code}`}
          padding={space.md}
          onPress={() => copy(code)}
          style={styles.pill}
        >
          <AppText variant="heading" numberOfLines={1} adjustsFontSizeToFit style={styles.code}>
            {code}
          </AppText>
          <Icon name={copied ? 'checkmark' : 'copy-outline'} size={18} color={copied ? 'successText' : 'accent'} />
        </Card>
        <Button label="Share" icon="share-social-outline" size="medium" onPress={lobby.shareInvite} />
      </Row>
      <Button
        label={lobby.isPosting ? 'Posting…' : 'Post in Community'}
        accessibilityLabel="Post this invite in the Community chat"
        icon="megaphone-outline"
        variant="outline"
        size="medium"
        disabled={lobby.isPosting}
        onPress={lobby.postInvite}
      />
      {canGift && canBeGifted(snapshot) ? (
        <Button
          label="Gift a friend this entry"
          icon="gift-outline"
          variant="outline"
          size="medium"
          onPress={lobby.giftEntry}
        />
      ) : null}
      {snapshot.group.status === 'FILLING' ? (
        <Countdown
          deadline={snapshot.group.fill_deadline_at}
          variant="absolute"
          label="Expires"
          icon
          style={styles.expiry}
        />
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderRadius: radius.control,
  },
  code: { flexShrink: 1, letterSpacing: 2.5 },
  expiry: { alignSelf: 'center', marginTop: space.xs },
});
