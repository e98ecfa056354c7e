/*
 * Lets the user search for people and add the picked ones to a conversation. The search and the
 * picks belong to usePeoplePicker, but the add action comes from the parent and outlives this
 * sheet.
 */
import { SearchField } from '@/kit/controls/SearchField';
import { type Action, useAction } from '@/kit/data/useAction';
import { PersonRow } from '@/messaging/people/PickRow';
import { PickSheet } from '@/messaging/people/PickSheet';
import { SEARCH_PLACEHOLDER, usePeoplePicker } from '@/messaging/people/usePeoplePicker';

type Props = {
  readonly memberIds: readonly string[];
  readonly add: Action<[userIds: readonly string[]]>;
  readonly onClose: () => void;
};

/** Mounted while it is open, so each opening starts with the suggestions and no picks. */
export function AddMembersSheet({ memberIds, add, onClose }: Props) {
  const people = usePeoplePicker();
  // Current members are left out, so a search that finds only them also ends in "No results".
  const results = people.results.filter(({ id }) => !memberIds.includes(id));
  const ids = people.picked.map(({ id }) => id);
  // Only run is taken from this wrapper; the error and the busy state shown below are those of add
  // itself.
  const { run: addPicked } = useAction(() => add.run(ids));
  const nobody = people.text ? 'No results' : 'Search for someone to add';
  return (
    <PickSheet
      title="Add members"
      onClose={() => {
        // The action lives on in the parent, so without this an old error would greet the next
        // opening.
        add.clearError();
        onClose();
      }}
      error={add.error}
      search={<SearchField placeholder={SEARCH_PLACEHOLDER} value={people.text} onChangeText={people.setText} />}
      note={results.length === 0 && !people.searching ? nobody : null}
      button={{
        label: ids.length > 0 ? `Add ${ids.length}` : 'Pick at least one person',
        disabled: ids.length === 0,
        busy: add.busy,
        onPress: addPicked,
      }}
    >
      {results.map((person) => (
        <PersonRow
          key={person.id}
          person={person}
          isPicked={people.isPicked(person)}
          onPress={() => people.toggle(person)}
        />
      ))}
    </PickSheet>
  );
}
