import { type AmountKey, cleanAmountText, pressAmountKey } from '@/core/money/typedAmount';
import type { DepositRail, DepositStart } from '@/wallet/depositTypes';

/** What the player has chosen and typed. It outlives the steps. */
export type DepositForm = {
  /** The currency that was asked for; `currencyInUse` says which one counts. */
  readonly chosenCurrency: string;
  readonly amountText: string;
  readonly ussdBank: string | null;
  readonly network: string | null;
  readonly mobileNumber: string;
};

export type DepositState = { readonly form: DepositForm } & (
  | { readonly step: 'ENTRY' | 'METHOD'; readonly error: string | null }
  | { readonly step: 'PROCESSING' }
  | { readonly step: 'WAITING'; readonly rail: DepositRail; readonly start: DepositStart }
  | { readonly step: 'SUCCESS'; readonly currency: string; readonly addedMinor: number }
);

/** @public */
export type DepositStep = DepositState['step'];

export type DepositEvent =
  | { readonly type: 'currencyChosen'; readonly currency: string }
  | { readonly type: 'keyPressed'; readonly key: AmountKey }
  | { readonly type: 'quickAmountChosen'; readonly major: number }
  | { readonly type: 'continued' }
  | { readonly type: 'steppedBack' }
  | {
      readonly type: 'methodChanged';
      readonly change: Partial<Pick<DepositForm, 'ussdBank' | 'network' | 'mobileNumber'>>;
    }
  /** The amount was not accepted, or the deposit could not be started. */
  | { readonly type: 'refused'; readonly error: string }
  | { readonly type: 'requested' }
  | { readonly type: 'started'; readonly rail: DepositRail; readonly start: DepositStart }
  | { readonly type: 'ageNeeded' }
  | { readonly type: 'credited'; readonly start: DepositStart; readonly amountMinor: number | null }
  | { readonly type: 'restarted' };

/** `amount` comes from a link, so it may hold anything; a third decimal is cut, never rounded up. */
export function initialDeposit(chosenCurrency: string, amount: string | undefined): DepositState {
  const amountText = cleanAmountText(amount).replace(/(\.\d{2})\d+/, '$1');
  return {
    step: 'ENTRY',
    error: null,
    form: { chosenCurrency, amountText, ussdBank: null, network: null, mobileNumber: '' },
  };
}

/** An event that does not belong to the current step changes nothing. */
export function depositReducer(state: DepositState, event: DepositEvent): DepositState {
  const { form } = state;
  /** The error was about what the form held before. */
  const edit = (change: Partial<DepositForm>): DepositState => ({
    step: 'ENTRY',
    error: null,
    form: { ...form, ...change },
  });

  switch (state.step) {
    case 'ENTRY':
      if (event.type === 'keyPressed') return edit({ amountText: pressAmountKey(form.amountText, event.key) });
      if (event.type === 'quickAmountChosen') return edit({ amountText: String(event.major) });
      // Banks and networks belong to one country.
      if (event.type === 'currencyChosen')
        return edit({ chosenCurrency: event.currency, ussdBank: null, network: null });
      if (event.type === 'continued') return { step: 'METHOD', form, error: null };
      if (event.type === 'refused') return { ...state, error: event.error };
      return state;
    case 'METHOD':
      if (event.type === 'methodChanged') return { ...state, error: null, form: { ...form, ...event.change } };
      if (event.type === 'steppedBack') return { ...state, step: 'ENTRY' };
      if (event.type === 'requested') return { step: 'PROCESSING', form };
      if (event.type === 'refused') return { ...state, error: event.error };
      return state;
    case 'PROCESSING':
      if (event.type === 'started') return { step: 'WAITING', form, rail: event.rail, start: event.start };
      if (event.type === 'ageNeeded') return { step: 'ENTRY', form, error: null };
      if (event.type === 'refused') return { step: 'METHOD', form, error: event.error };
      // The deposit whose details were being replaced has arrived after all: nobody should pay a second time.
      return event.type === 'credited' ? succeeded(form, event) : state;
    case 'WAITING':
      if (event.type === 'requested') return { step: 'PROCESSING', form };
      if (event.type === 'refused') return { step: 'METHOD', form, error: event.error };
      return event.type === 'credited' ? succeeded(form, event) : state;
    case 'SUCCESS':
      return event.type === 'restarted' ? { step: 'ENTRY', form: { ...form, amountText: '' }, error: null } : state;
  }
}

function succeeded(
  form: DepositForm,
  { start, amountMinor }: Extract<DepositEvent, { type: 'credited' }>,
): DepositState {
  return { step: 'SUCCESS', form, currency: start.currency, addedMinor: amountMinor ?? start.amount_minor };
}
