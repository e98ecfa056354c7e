/*
 * Collects the network and phone number for a mobile money deposit and starts it. It holds no
 * state: each edit goes out as a methodChanged event and comes back through the form in the
 * deposit prop.
 */
import { StyleSheet, View } from 'react-native';

import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { TextField } from '@/kit/controls/TextField';
import { space } from '@/kit/theme/tokens';

import { cleanMobileNumber, railProblem } from './depositRules';
import type { Deposit } from './useDeposit';

export function MobileMoneyForm({ deposit: { state, send, options, start } }: { readonly deposit: Deposit }) {
  const { form } = state;
  // The number is cleaned before it is stored, so "024 123 4567" is kept as "0241234567"; its ten
  // digits pass the minimum of nine. railProblem keeps the button disabled until a network is
  // chosen too. Without options the network row is empty, so a new form can't be sent yet.
  return (
    <View style={styles.form}>
      <ChipRow
        label="Network"
        layout="wrap"
        options={(options?.momo_networks ?? []).map(({ code, name }) => ({ key: code, label: name }))}
        value={form.network}
        onChange={(network) => send({ type: 'methodChanged', change: { network } })}
      />
      <TextField
        accessibilityLabel="Mobile money number"
        placeholder="Mobile money number (e.g. 024 123 4567)"
        keyboardType="phone-pad"
        value={form.mobileNumber}
        onChangeText={(typed) => send({ type: 'methodChanged', change: { mobileNumber: cleanMobileNumber(typed) } })}
        style={form.mobileNumber ? undefined : styles.placeholder}
      />
      <Button
        label="Send payment prompt"
        size="medium"
        disabled={railProblem('mobile_money', form) !== null}
        onPress={() => start('mobile_money')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: space.md, padding: space.md, paddingTop: 0 },
  // The example must fit a narrow phone.
  placeholder: { fontSize: 13 },
});
