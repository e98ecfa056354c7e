/*
 * Looks up the country the player is in and suggests a wallet in its currency if they hold none
 * and have not answered before. The answer is stored as a preference, which later lookups read, so
 * each suggestion is settled once for a user and currency.
 */
import { detectCountry } from '@/core/auth/detectCountry';
import { selectUserId } from '@/core/auth/userId';
import { getPreference, setPreference } from '@/core/device/preferences';
import { getLocalCurrency, isPlayerWalletCurrency } from '@/core/money/currencies';
import { selectWallets, selectWalletsLoaded } from '@/core/money/walletSlice';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';

type Suggestion = { readonly currency: string; readonly countryName: string };

const COUNTRY_NAMES: Readonly<Record<string, string | undefined>> = { NG: 'Nigeria', GH: 'Ghana', ZA: 'South Africa' };

/** Offers a wallet in the local currency to a player who seems to be abroad, until they take or decline it. */
export function useAddWalletNudge() {
  const userId = useAppSelector(selectUserId);
  const homeCountry = useAppSelector(({ auth }) => auth.user?.country_code?.toUpperCase() ?? '');
  const held = useAppSelector(selectWallets).map(({ currency }) => currency);
  const walletsLoaded = useAppSelector(selectWalletsLoaded);
  // `held` is a new array on every render, so its joined text, such as "NGN,GHS", stands in for it
  // as a dependency. The lookup waits for the wallets, since one not yet listed would look like
  // one the player lacks.
  const { data: suggestion, setData } = useLoad(
    async () => ({ data: await findSuggestion(userId, homeCountry, held) }),
    [userId, homeCountry, held.join()],
    { enabled: userId !== '' && walletsLoaded },
  );

  // The answer is stored before the suggestion is cleared, so a write that throws leaves it on
  // screen. Both answers silence it alike, because the lookup only tests for null.
  async function end(answer: 'dismissed' | 'shown', currency: string | undefined): Promise<void> {
    if (!userId || !currency) return;
    await setPreference(preferenceKey(userId, currency), answer);
    setData(() => null);
  }

  return {
    suggestedCurrency: suggestion?.currency ?? null,
    detectedCountryName: suggestion?.countryName ?? null,
    dismiss: () => end('dismissed', suggestion?.currency),
    /** Name the currency once its wallet is added: holding it has already ended the suggestion. */
    markShown: (added?: string) => end('shown', added ?? suggestion?.currency),
  };
}

async function findSuggestion(
  userId: string,
  homeCountry: string,
  held: readonly string[],
): Promise<Suggestion | null> {
  const country = (await detectCountry())?.toUpperCase();
  const currency = getLocalCurrency(country);
  // An empty home country equals no detected one, so a player without a country on record can
  // still get a suggestion.
  if (!country || country === homeCountry || !isPlayerWalletCurrency(currency) || held.includes(currency)) return null;
  if ((await getPreference(preferenceKey(userId, currency))) !== null) return null;
  return { currency, countryName: COUNTRY_NAMES[country] ?? country };
}

/**
 * A changed prefix would orphan the stored answers and bring back suggestions already declined.
 */
function preferenceKey(userId: string, currency: string): string {
  return `qlr_add_wallet_nudge_v1:${userId}:${currency}`;
}
