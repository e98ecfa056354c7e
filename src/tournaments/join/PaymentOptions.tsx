import { StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { RadioMark } from '@/kit/controls/RadioMark';
import { space } from '@/kit/theme/tokens';
import { FinePrint } from '@/tournaments/prizes/FinePrint';
import type { Tournament } from '@/tournaments/tournamentTypes';

import type { EntryFunds } from './useEntryFunds';
import type { GiftChoice } from './useGiftChoice';

type RadioProps = {
  readonly title: string;
  readonly selected: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
  /** What screen readers say in place of the title. */
  readonly label?: string;
  readonly detail?: string;
  readonly amount?: string | null;
};

type GiftProps = { readonly priced: Tournament; readonly gift: GiftChoice; readonly disabled: boolean };

/** The wallets that can pay, when there is more than one. */
export function PayFromOptions({ funds, disabled }: { readonly funds: EntryFunds; readonly disabled: boolean }) {
  if (funds.options.length < 2) return null;
  return (
    <View role="radiogroup" aria-label="Pay from" style={styles.group}>
      {funds.options.map(({ currency, label }) => (
        <Radio
          key={currency}
          title={label}
          selected={currency === funds.priced.currency.toUpperCase()}
          disabled={disabled}
          onPress={() => funds.onSelect(currency)}
        />
      ))}
    </View>
  );
}

/** The choice between a gift and the wallet, when a gift fits the entry. */
export function GiftOptions({ priced, gift, disabled }: GiftProps) {
  const { offered, count, inUse, setInUse } = gift;
  if (!offered) return null;
  const money = (amount: number) => formatMoneyMinor(amount, priced.currency);
  const sender = offered.counterparty?.username ? `@${offered.counterparty.username}` : 'your friend';
  const leftOver = offered.value - priced.entry_price;
  const sentences = [
    `${money(offered.value)} gift from ${sender}. Your wallet is not touched.`,
    leftOver > 0 && `The ${money(leftOver)} left over goes back to ${sender}.`,
    count > 1 && `You have ${count} gifts that fit this game.`,
  ];
  return (
    <>
      <View role="radiogroup" aria-label="Pay with" style={styles.group}>
        <Radio
          title="Pay with your gift"
          label={`Pay with your gift from ${sender}`}
          detail={sentences.filter(Boolean).join(' ')}
          amount={inUse ? `−${money(priced.entry_price)}` : null}
          selected={inUse}
          disabled={disabled}
          onPress={() => setInUse(true)}
        />
        <Radio
          title="Pay from my wallet instead"
          selected={!inUse}
          disabled={disabled}
          onPress={() => setInUse(false)}
        />
      </View>
      <Divider />
    </>
  );
}

function Radio({ title, detail, amount, ...touch }: RadioProps) {
  const { selected } = touch;
  return (
    <Card role="radio" tint={selected ? 'accent' : undefined} padding={space.md} style={styles.radio} {...touch}>
      <RadioMark selected={selected} />
      <View style={styles.texts}>
        <AppText variant="label">{title}</AppText>
        <FinePrint>{detail}</FinePrint>
      </View>
      {amount ? (
        <AppText variant="strong" tabular>
          {amount}
        </AppText>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  group: { gap: space.sm },
  radio: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
});
