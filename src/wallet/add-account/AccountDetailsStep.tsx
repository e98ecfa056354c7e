/*
 * Draws the second step of adding a payout account and connects its parts. useAccountForm holds
 * what the player enters and looks up, and useSaveAccount takes that form and returns what the
 * banner, the mismatch panel and the PIN prompt show. One picker state serves banks, countries and
 * plain options: a field opens it with its key, and the chosen value goes back to the form under
 * that same key.
 */
import { useEffect, useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Checkbox } from '@/kit/controls/Checkbox';
import { IconButton } from '@/kit/controls/IconButton';
import { IconNote } from '@/kit/controls/IconNote';
import { TextField } from '@/kit/controls/TextField';
import { PinPromptModal } from '@/security/step-up/PinPromptModal';
import type { PayoutAccount, PayoutCorridor } from '@/wallet/payoutTypes';

import { AddAccountFrame } from './AddAccountFrame';
import { ChoiceSheet } from './ChoiceSheet';
import { CorridorCard } from './CorridorCard';
import { type Choice, COUNTRY_LABELS } from './corridorFields';
import { DynamicPayoutFields } from './DynamicPayoutFields';
import { MismatchPanel } from './MismatchPanel';
import { useAccountForm } from './useAccountForm';
import { useSaveAccount } from './useSaveAccount';

type Props = {
  readonly corridor: PayoutCorridor;
  /** The player's accounts. */
  readonly saved: readonly PayoutAccount[];
  readonly onChangeCorridor: () => void;
  readonly onBack?: () => void;
};

/** Without `choices` the picker lists the banks, which may still be loading. */
type Picker = { readonly key: string; readonly title: string; readonly choices?: readonly Choice[] };

const COUNTRIES = Object.entries(COUNTRY_LABELS).map(([value, label]) => ({ value, label }));

export function AccountDetailsStep({ corridor, saved, onChangeCorridor, onBack }: Props) {
  const form = useAccountForm(corridor, saved);
  // This hook gets the whole form object, so useAccountForm has to run before it.
  const { legalName, busy, error, save, review, stepUp } = useSaveAccount(form);
  const [picker, setPicker] = useState<Picker | null>(null);
  const banks = form.banks.data?.banks ?? [];
  const banksLoading = form.banks.status === 'loading';
  // Null means that the banks are still loading and makes ChoiceSheet show a skeleton; a loaded
  // but empty list gives [] and "No results." The sheet falls back on this value when the picker
  // has no choices, which is why an option field without options passes [] below: left undefined,
  // it would list banks.
  const bankChoices = banksLoading ? null : banks.map(({ code, name }) => ({ value: code, label: name }));
  // The country callback hands over a key alone, so the title of its sheet is looked up here.
  const labelOf = (key: string) => corridor.fields.find((field) => field.key === key)?.label ?? '';

  // The panel opens below the fields, which on a small phone is out of sight.
  const scroll = useRef<ScrollView>(null);
  // Depends on the mismatch alone, so a render that keeps the same one leaves the scroll position
  // where the player put it.
  useEffect(() => {
    if (review.mismatch) scroll.current?.scrollTo({ y: 300 });
  }, [review.mismatch]);

  // A save error takes the banner ahead of a bank-list error. The retry reloads the banks, so it
  // is withheld while a save error shows; a failed save is tried again with the Save button.
  return (
    <AddAccountFrame
      step={2}
      error={error ?? form.banks.error}
      onRetry={error ? undefined : form.banks.retry}
      onBack={onBack}
      scrollRef={scroll}
    >
      <AppText variant="title" size={20} header>
        Account details
      </AppText>
      <CorridorCard
        corridor={corridor}
        trailing={<IconButton icon="pencil" label="Change payout route" onPress={onChangeCorridor} />}
      />
      <DynamicPayoutFields
        {...form.lookup}
        corridor={corridor}
        values={form.values}
        fieldErrors={form.fieldErrors}
        onChange={form.setValue}
        banks={banks}
        banksLoading={banksLoading}
        onPickBank={() => setPicker({ key: 'bank_code', title: 'Pick your bank' })}
        onPickCountry={(key) => setPicker({ key, title: labelOf(key), choices: COUNTRIES })}
        onPickOption={({ key, label, options }) => setPicker({ key, title: label, choices: options ?? [] })}
      />
      <IconNote icon="shield-checkmark-outline">
        {`Payouts can only go to an account in your name: ${legalName || 'add your name in Profile'}`}
      </IconNote>
      <MismatchPanel {...review} busy={busy} />
      <TextField
        label="Nickname (optional)"
        placeholder={corridor.label || 'My account'}
        maxLength={50}
        value={form.nickname}
        onChangeText={form.setNickname}
      />
      <Checkbox label={`Set as default for ${corridor.currency}`} value={form.preferred} onChange={form.setPreferred} />
      <Button label="Save account" busy={busy} onPress={save} />
      {picker ? (
        <ChoiceSheet
          title={picker.title}
          choices={picker.choices ?? bankChoices}
          onClose={() => setPicker(null)}
          onChoose={(value) => {
            // Clearing the picker afterwards unmounts the sheet, so the next one opens with an
            // empty search.
            form.setValue(picker.key, value);
            setPicker(null);
          }}
        />
      ) : null}
      <PinPromptModal
        {...stepUp}
        purpose="stepup-payout-account-add"
        title="Confirm new payout account"
        subtitle="Confirm with your PIN or biometrics to add this account."
      />
    </AddAccountFrame>
  );
}
