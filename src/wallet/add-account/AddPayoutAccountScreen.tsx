/*
 * Decides which part of adding a payout account is on screen. useCorridorChoice loads the
 * corridors and saved accounts for the currency in the route and works out which corridor is
 * chosen. The details step appears once a corridor is chosen and no name confirmation is due;
 * until then the first step shows the confirmation, an empty state or the list.
 */
import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';

import { paramText } from '@/core/links/paramText';
import { AppText } from '@/kit/controls/AppText';
import { EmptyState } from '@/kit/data/EmptyState';
import { Skeleton } from '@/kit/data/Skeleton';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import { needsLegalNameConfirm } from '@/wallet/legalName';
import { LegalNameConfirm } from '@/wallet/LegalNameConfirm';
import { fetchPayoutAccounts, fetchPayoutCorridors } from '@/wallet/payoutsApi';

import { AccountDetailsStep } from './AccountDetailsStep';
import { AddAccountFrame } from './AddAccountFrame';
import { CorridorCard } from './CorridorCard';

/** The legal-name gate, then the choice of a corridor, then the account's details. */
export function AddPayoutAccountScreen() {
  const { load, corridors, chosen, choose, hasChoice, saved } = useCorridorChoice();
  // Asked once: a name that is corrected later, on the way to the same account, must not take the filled form away.
  const user = useAppSelector(({ auth }) => auth.user);
  const [needsName, setNeedsName] = useState<boolean | null>(null);
  // Setting state during render makes React render again before it paints. The null check stops
  // this after one answer; without it every render would set the state again and undo the
  // confirmation below.
  if (needsName === null && user) setNeedsName(needsLegalNameConfirm(user));

  if (chosen && !needsName) {
    const unchoose = () => choose(null);
    // The key mounts a fresh form for each corridor, so values typed for one route do not carry
    // over to another. Back leads to the list when there are several to choose from.
    return (
      <AccountDetailsStep
        key={chosen.id}
        corridor={chosen}
        saved={saved}
        onChangeCorridor={unchoose}
        onBack={hasChoice ? unchoose : undefined}
      />
    );
  }
  // The empty state waits for loaded data, so a slow or failed load is not reported as having no
  // options. Corridors that are coming soon count as content and keep the list on screen.
  return (
    <AddAccountFrame step={1} error={load.error} onRetry={load.retry}>
      {needsName ? (
        <LegalNameConfirm purpose="payout" onConfirmed={() => setNeedsName(false)} />
      ) : load.data && corridors.length === 0 ? (
        <EmptyState
          icon="globe-outline"
          title="No payout options right now"
          text="Your money stays in your wallet. Please try again later."
        />
      ) : (
        <>
          <AppText variant="title" size={20} header>
            Where should we send your money?
          </AppText>
          {load.status === 'loading' ? <Skeleton count={3} /> : null}
          {corridors.map((corridor) => (
            <CorridorCard key={corridor.id} corridor={corridor} onPress={() => choose(corridor.id)} />
          ))}
        </>
      )}
    </AddAccountFrame>
  );
}

function useCorridorChoice() {
  const currency = paramText(useLocalSearchParams().currency).toUpperCase();
  const load = useLoad((token) => fetchOptions(token, currency), [currency], {
    fallback: "Couldn't load payout options.",
  });
  const corridors = load.data?.corridors ?? [];
  const selectable = corridors.filter((corridor) => !corridor.coming_soon);
  // Until the player chooses or unchooses, the only selectable corridor counts as chosen.
  const [chosenId, choose] = useState<string | null>();
  // Undefined means untouched, null means unchosen. With one selectable corridor, unchoosing sets
  // null, the search finds nothing and the list appears; treating null like undefined would reopen
  // the details at once.
  const only = selectable.length === 1 ? selectable[0] : undefined;
  const chosen = chosenId === undefined ? only : selectable.find(({ id }) => id === chosenId);
  const saved = load.data?.accounts ?? [];
  return { load, corridors, chosen, choose, hasChoice: selectable.length > 1, saved };
}

async function fetchOptions(token: string, currency: string) {
  // Both requests run together, and if either fails the whole load fails, so the form does not
  // open without the saved accounts.
  const [corridors, accounts] = await Promise.all([fetchPayoutCorridors(token, currency), fetchPayoutAccounts(token)]);
  return { data: { ...corridors.data, ...accounts.data } };
}
