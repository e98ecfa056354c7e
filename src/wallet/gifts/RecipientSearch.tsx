/*
 * Draws the search for the friend who gets a gift, and keeps no state of its own: the caller runs
 * `useRecipientSearch` and passes the result in. Typing calls `edit`, the button and the
 * keyboard's search key both call `find`, and pressing a match calls `choose`. The close button on
 * the chosen friend calls `edit` with an empty text, so choosing again takes the same path as
 * typing.
 */
import { IconAvatar } from '@/account/IconAvatar';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { ListRow } from '@/kit/controls/ListRow';
import { Row } from '@/kit/controls/Row';
import { TextField } from '@/kit/controls/TextField';
import { FormError } from '@/kit/messages/FormError';

import type { useRecipientSearch } from './useRecipientSearch';

export function RecipientSearch({ search }: { readonly search: ReturnType<typeof useRecipientSearch> }) {
  // The matches and the chosen friend are drawn independently of each other, so whether both cards
  // can show at once is decided by the hook. Usernames serve as list keys and must not repeat
  // within the matches.
  const { recipient, matches } = search;
  // `canFind` disables the button only. The keyboard's search key calls `find` directly, so `find`
  // can run while the button is disabled.
  return (
    <>
      <Row>
        <TextField
          accessibilityLabel="Friend's username or email"
          placeholder="Part of a username or email"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="off"
          returnKeyType="search"
          value={search.text}
          onChangeText={search.edit}
          onSubmitEditing={search.find}
          containerStyle={{ flex: 1 }}
        />
        <Button
          variant="outline"
          size="medium"
          label="Find"
          disabled={!search.canFind}
          busy={search.isSearching}
          onPress={search.find}
        />
      </Row>
      <AppText variant="caption" muted>
        Type at least 3 letters of their username or email. New players can get a gift too.
      </AppText>
      <FormError text={search.error} />
      {matches.length > 0 ? (
        <Card padding={0} gap={0}>
          {matches.map((player) => (
            <ListRow
              key={player.username}
              leading={<IconAvatar uri={player.avatar} icon="person-outline" size={40} />}
              title={`@${player.username}`}
              label={`Choose @${player.username}`}
              onPress={() => search.choose(player)}
            />
          ))}
        </Card>
      ) : null}
      {recipient ? (
        <Card padding={0} tint="success">
          <ListRow
            leading={<IconAvatar uri={recipient.avatar} icon="person-outline" size={40} />}
            title={`@${recipient.username}`}
            trailing={
              <>
                <Icon name="checkmark-circle" color="successText" />
                <IconButton icon="close" label="Choose someone else" onPress={() => search.edit('')} />
              </>
            }
          />
        </Card>
      ) : null}
    </>
  );
}
