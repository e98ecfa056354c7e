/*
 * Lets the player search for people, tick some and open a conversation with them. The state lives
 * in `useNewConversation`; this screen draws it and passes presses back. A result row and a picked
 * chip call the same `toggle`, so someone can be removed even when a later search no longer lists
 * them.
 */
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';

import { IconAvatar } from '@/account/IconAvatar';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { SearchField } from '@/kit/controls/SearchField';
import { TextField } from '@/kit/controls/TextField';
import { Touchable } from '@/kit/controls/Touchable';
import { EmptyState } from '@/kit/data/EmptyState';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { type DiscoveredUser, MAX_GROUP_NAME } from '@/messaging/chatTypes';
import { MESSAGES_ROUTE } from '@/messaging/messagingRoutes';
import { PlayerName } from '@/messaging/PlayerName';

import { personName, PersonRow } from './PickRow';
import { useNewConversation } from './useNewConversation';
import { SEARCH_PLACEHOLDER } from './usePeoplePicker';

export function NewConversationScreen() {
  const { colors } = useAppTheme();
  // Searching and creating fail separately, hence two banners. The search error can't be dismissed
  // and has its own retry; the creation error is retried with the footer button.
  const { people, isGroup, groupName, setGroupName, create, createLabel } = useNewConversation();
  // Depends on whether something is typed. It shows only when the results are empty and no search
  // is running, so "No users match" doesn't appear before the answer is in.
  const nobody = people.text ? `No users match “${people.text}”` : 'Search for someone to start a conversation';

  // The group name field comes with the second pick and goes when one is left; its text stays in
  // the hook and returns with the next pick. `keyboardShouldPersistTaps` lets a tap tick a row
  // while the keyboard is open, where the default would spend that tap on closing it. `renderItem`
  // reads the picks from outside `data`, so making it a stable function would call for
  // `extraData`, or ticks could stay outdated.
  return (
    <Screen
      header={<BackHeader title="New conversation" fallbackHref={MESSAGES_ROUTE} />}
      toolbar={
        <>
          <SearchField
            placeholder={SEARCH_PLACEHOLDER}
            value={people.text}
            onChangeText={people.setText}
            {...(people.searching && { trailing: <ActivityIndicator color={colors.accent} aria-label="Searching" /> })}
          />
          <ErrorBanner dismissible={false} error={people.error} onRetry={people.retry} />
          <ErrorBanner error={create.error} />
        </>
      }
      footer={
        <Button
          label={createLabel}
          iconAfter="arrow-forward"
          disabled={people.picked.length === 0}
          busy={create.busy}
          onPress={create.run}
        />
      }
    >
      <FlatList
        data={people.results}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <PersonRow person={item} isPicked={people.isPicked(item)} onPress={() => people.toggle(item)} />
        )}
        // They scroll with the results, which a keyboard leaves little room on a small phone.
        ListHeaderComponent={
          people.picked.length > 0 ? (
            <View style={styles.picked}>
              <Row wrap>
                {people.picked.map((person) => (
                  <PickedChip key={person.id} person={person} onPress={() => people.toggle(person)} />
                ))}
              </Row>
              {isGroup ? (
                <TextField
                  label="Group name (optional)"
                  placeholder="e.g. Saturday squad"
                  maxLength={MAX_GROUP_NAME}
                  value={groupName}
                  onChangeText={setGroupName}
                />
              ) : null}
            </View>
          ) : null
        }
        ListEmptyComponent={people.searching ? null : <EmptyState icon="search-outline" title={nobody} />}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.results}
      />
    </Screen>
  );
}

/**
 * The whole chip is the button, not just its cross, and the label says what a press does. The
 * maximum width in the styles, together with the single line, cuts a long name so that one chip
 * can't fill the row.
 */
function PickedChip({ person, onPress }: { readonly person: DiscoveredUser; readonly onPress: () => void }) {
  const { colors } = useAppTheme();
  return (
    <Touchable
      label={`Remove ${personName(person)}`}
      onPress={onPress}
      style={[styles.chip, { backgroundColor: colors.primarySurface }]}
    >
      <IconAvatar uri={person.avatar} size={24} />
      <PlayerName variant="label" numberOfLines={1}>
        {personName(person)}
      </PlayerName>
      <Icon name="close" size={14} />
    </Touchable>
  );
}

/**
 * `results` pads the list's content and not the list itself, so the rows scroll across its full
 * height and the chips line up with them.
 */
const styles = StyleSheet.create({
  picked: { gap: space.sm, paddingBottom: space.sm },
  results: { paddingHorizontal: space.gutter, paddingTop: space.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    maxWidth: 220,
    padding: space.xs,
    paddingRight: 10,
    borderRadius: radius.round,
  },
});
