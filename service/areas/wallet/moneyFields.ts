import * as v from 'valibot';

import { parseAmountMinor } from '../../../src/core/money/typedAmount';
import { MONETIZATION } from '../../seed/platform';

export const walletCurrency = v.picklist(MONETIZATION.payments.deposit_currencies, 'This currency is not offered yet.');

/** A request's amount in major units with at most two decimals, read as minor units. */
export const majorAmount = v.pipe(
  v.number(),
  v.transform(String),
  v.regex(/^\d{1,12}(\.\d{1,2})?$/),
  v.transform(parseAmountMinor),
);
