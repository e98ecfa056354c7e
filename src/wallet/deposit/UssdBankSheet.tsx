/*
 * Lets the player pick a bank for USSD in a sheet and confirm it. The sheet keeps no choice
 * itself: a tap calls onChoose, and the marks and the button follow the chosen bank that the
 * parent passes back. Confirming is a separate call, so the choice can still be changed before it.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { RadioMark } from '@/kit/controls/RadioMark';
import { Row } from '@/kit/controls/Row';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import type { NamedCode } from '@/wallet/depositTypes';

type Props = {
  readonly visible: boolean;
  readonly banks: readonly NamedCode[];
  /**
   * Undefined until a bank is picked; the button is then disabled and asks for a choice.
   */
  readonly chosen: NamedCode | undefined;
  readonly onChoose: (bank: NamedCode) => void;
  readonly onConfirm: () => void;
  readonly onClose: () => void;
};

export function UssdBankSheet({ visible, banks, chosen, onChoose, onConfirm, onClose }: Props) {
  return (
    <SheetScaffold
      visible={visible}
      onRequestClose={onClose}
      title="Pay with USSD — choose your bank"
      maxWidth={560}
      footer={
        <Button
          label={chosen ? `Get my ${chosen.name} USSD code` : 'Choose your bank'}
          disabled={!chosen}
          onPress={onConfirm}
          style={styles.confirm}
        />
      }
    >
      <AppText size={13} muted style={styles.hint}>
        {"Pick the bank whose line is on this phone. You'll get a code to dial — no data needed."}
      </AppText>
      <View role="radiogroup" aria-label="Bank" style={styles.banks}>
        {banks.map((bank) => {
          // Compares codes, not objects, so the mark survives a reloaded list whose entries are
          // new objects.
          const selected = bank.code === chosen?.code;
          // The code is also the React key, so it must be unique within banks. The radio role
          // belongs to the radiogroup around the cards.
          return (
            <Card key={bank.code} role="radio" selected={selected} padding={space.md} onPress={() => onChoose(bank)}>
              <Row justify="space-between">
                <AppText variant="strong" weight="medium">
                  {bank.name}
                </AppText>
                <RadioMark selected={selected} />
              </Row>
            </Card>
          );
        })}
      </View>
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({
  hint: { marginHorizontal: space.xs, marginBottom: space.md },
  banks: { gap: space.sm },
  confirm: { marginTop: space.md },
});
