/*
 * Shows whether the player is in Elite or regular games and offers the switch that is open to
 * them. All state and actions come from useElite; this screen only picks cards from it, so a
 * successful switch changes the cards by changing the state. The status card appears as soon as
 * there is state, while the joining, returning and sharing cards each have their own condition.
 */
import { StyleSheet, View } from 'react-native';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { NoteCard } from '@/account/NoteCard';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Checkbox } from '@/kit/controls/Checkbox';
import { IconLine } from '@/kit/controls/IconLine';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { Toggle } from '@/kit/controls/Toggle';
import { shownLoad } from '@/kit/data/LoadFailure';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';

import type { EliteState } from './eliteTypes';
import { returnDateSentence, useElite } from './useElite';

/**
 * Each line also serves as its React key, so no two may be equal.
 */
const ELITE_GAMES = [
  'The Elite lunch pot, every day from 1 pm to 3 pm',
  'Elite Game Night on Game Night days',
  'Elite Global, where Elite players from Nigeria and Ghana share one pot',
  'Games other Elite players host, and your own',
  'Private games with friends, using an invite code',
];
/**
 * Used for both the visible heading and the toggle's label, which keeps the two the same.
 */
const SHARE_TITLE = 'Share my wins in the community';

export function EliteScreen() {
  // The rest object gathers the loading flag, error, notice and actions. The state is undefined
  // until a load succeeds, hence the checks before each card.
  const { state, sharesWins, understood, busy, ...elite } = useElite();
  // The joining card needs a player who is not Elite and may become so, and its button waits for
  // the tick. The returning card is for those who opted in; a player who is Elite by results gets
  // no such card. Before the return date its button is disabled and the text names the day
  // instead. The sharing card tests for undefined rather than for falsy, because false is a real
  // setting that must still show the toggle.
  return (
    <Screen
      narrow
      title="Elite games"
      fallbackHref={ACCOUNT_ROUTE}
      scroll
      load={shownLoad(state, elite.error, elite.retry)}
    >
      {elite.isLoading ? <Skeleton count={2} height={200} /> : null}
      {state ? <StatusCard state={state} notice={elite.notice} /> : null}
      {state && !state.elite && state.may_go_elite ? (
        <Card>
          <IconLine icon="warning-outline" iconColor="ctaText" variant="body" color="onBackground">
            You'll play only Elite games. You can switch back to regular games after 14 days.
          </IconLine>
          <Checkbox label="I understand" value={understood} onChange={elite.setUnderstood} />
          <Button label="Go Elite" disabled={!understood} busy={busy} onPress={() => elite.change('elite')} />
        </Card>
      ) : null}
      {state?.elite && state.source === 'opt_in' ? (
        <Card gap={space.md}>
          <AppText>
            {state.may_switch_back
              ? 'You can return to regular games. It applies from your next join.'
              : returnDateSentence(state)}
          </AppText>
          <Button
            label="Return to regular games"
            variant="outline"
            disabled={!state.may_switch_back}
            busy={busy}
            onPress={() => elite.change('regular')}
          />
        </Card>
      ) : null}
      {sharesWins === undefined ? null : (
        <Card>
          <Row gap={space.md}>
            <View style={styles.texts}>
              <AppText variant="strong">{SHARE_TITLE}</AppText>
              <AppText variant="caption" muted>
                When you win a paid game, Brevanto posts your username and prize in the community chat.
              </AppText>
            </View>
            <Toggle label={SHARE_TITLE} value={sharesWins} onChange={elite.share} />
          </Row>
        </Card>
      )}
    </Screen>
  );
}

function StatusCard({ state, notice }: { readonly state: EliteState; readonly notice: string }) {
  // Staff status outranks Elite: it decides the title and the intro, and hides both the list of
  // games and the closing line.
  const { staff_player: isStaff, elite: isElite } = state;
  const title = isElite ? "You're an Elite player" : 'You play regular games';
  // The notice is empty until a switch succeeds in this visit. It is a polite live region, so a
  // screen reader announces it without interrupting.
  return (
    <NoteCard icon="trophy" color="cta" title={isStaff ? 'You can join every game' : title}>
      {notice ? (
        <AppText color="successText" weight="medium" aria-live="polite">
          {notice}
        </AppText>
      ) : null}
      <AppText muted>{introOf(state)}</AppText>
      {isStaff ? null : (
        <View style={styles.games}>
          {ELITE_GAMES.map((line) => (
            <Row key={line} align="flex-start">
              <AppText aria-hidden color="ctaText">
                •
              </AppText>
              <AppText style={styles.texts}>{line}</AppText>
            </Row>
          ))}
        </View>
      )}
      {isElite && !isStaff ? <AppText muted>Games you had already joined finish as normal.</AppText> : null}
    </NoteCard>
  );
}

/**
 * The checks run from strongest to weakest: staff first, then not Elite. The source is read only
 * for Elite players, where any value but "opt_in", also a missing one, reads as Elite by results.
 */
function introOf({ staff_player, elite, source }: EliteState): string {
  if (staff_player) return 'Staff players can join both regular and Elite games, and are never paid a prize.';
  if (!elite)
    return "Elite games are where the best players take each other on. Think you're ready? Go Elite and you'll play:";
  return `${source === 'opt_in' ? 'You chose Go Elite.' : "You're Elite because of your results."} You play:`;
}

/**
 * The texts style takes the width left over in a row, so long lines wrap beside the toggle or the
 * bullet. The same style serves both places.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  games: { gap: space.sm },
});
