import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import type { PayoutAccount } from '@/wallet/payoutTypes';

import { accountLine } from './accountRules';

type Props = Omit<ComponentProps<typeof ListRow>, 'title'> & {
  readonly account: PayoutAccount;
  /** A muted word after the bank's name. */
  readonly tag?: string;
  readonly marksDefault?: boolean;
};

/** A payout account as one row: its bank, its masked number and its holder. */
export function AccountSummary({ account, tag, marksDefault = true, ...row }: Props) {
  const title = (
    <Row wrap gap={6}>
      <AppText variant="strong" numberOfLines={1} style={styles.bank}>
        {account.bank_name || 'Account'}
      </AppText>
      {tag ? (
        <AppText variant="caption" muted>
          {tag}
        </AppText>
      ) : null}
      {marksDefault && account.preferred ? <Pill label="Default" icon="star" /> : null}
    </Row>
  );
  return <ListRow icon="card-outline" title={title} subtitle={accountLine(account)} {...row} />;
}

const styles = StyleSheet.create({ bank: { flexShrink: 1 } });
