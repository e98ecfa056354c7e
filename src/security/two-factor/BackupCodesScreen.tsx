/*
 * Takes the batch of codes waiting in issuedBackupCodes into component state, empties that store,
 * then lists the codes with ways to copy and share them. The read must come before the clearing:
 * the state initializer runs during the first render, the effect after it. When nothing is
 * waiting, as on a second visit, the empty state offers a way back to the hub. The Done button
 * asks for the ticked box before it leaves.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { twoDigits } from '@/core/text/twoDigits';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Checkbox } from '@/kit/controls/Checkbox';
import { CopyButton } from '@/kit/controls/CopyButton';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { EmptyState } from '@/kit/data/EmptyState';
import { Alert } from '@/kit/messages/Alert';
import { shareText } from '@/kit/messages/shareText';
import { radius, space } from '@/kit/theme/tokens';

import { forgetBackupCodes, readBackupCodes } from './issuedBackupCodes';
import { SecretText } from './SecretText';

const HUB = '/user/security/2fa';

/** Shows backup codes once. Only this screen's state holds them, so they are gone when it closes. */
export function BackupCodesScreen() {
  // Passed as a function, so React calls it for the initial state only. Calling readBackupCodes()
  // in the render body instead would give [] on the next render, once the store is cleared, and
  // swap the list for the empty state.
  const [codes] = useState(readBackupCodes);
  // Clearing also tells the store's listeners, so a two-factor screen still mounted underneath
  // sees nothing waiting and does not open this screen again when it regains focus.
  useEffect(() => forgetBackupCodes(), []);
  return (
    <Screen narrow title="Backup codes" fallbackHref={HUB} scroll>
      {codes.length > 0 ? (
        <Codes codes={codes} />
      ) : (
        <EmptyState
          icon="key-outline"
          title="No codes to display"
          text="Backup codes are only shown once. To get a fresh batch, regenerate them from the 2FA settings screen."
          actions={[{ label: 'Back to 2FA settings', onPress: () => router.dismissTo(HUB) }]}
        />
      )}
    </Screen>
  );
}

function Codes({ codes }: { readonly codes: readonly string[] }) {
  // useNewBackupCodes sends '1' for a first batch only. A regenerated batch comes without it, and
  // the warning then reads "Save these codes now".
  const { fresh } = useLocalSearchParams<{ fresh?: string }>();
  const [isSaved, setIsSaved] = useState(false);
  const list = codes.join('\n');

  // The button is dimmed but stays pressable while the box is unticked, so that a press can
  // explain what is missing. With no screen to go back to, it navigates to the hub.
  function done() {
    if (!isSaved) {
      Alert.alert(
        'Save these codes first',
        'Tick the box to confirm you saved them somewhere safe. They cannot be shown again.',
      );
    } else if (router.canGoBack()) router.back();
    else router.navigate(HUB);
  }

  return (
    <>
      <Card tint="error" style={styles.line}>
        <Icon name="alert-circle-outline" color="errorText" />
        <AppText variant="label" style={styles.fill}>
          Save these {fresh === '1' ? '10 codes' : 'codes'} now — they will NOT be shown again. Each works once if you
          lose your authenticator.
        </AppText>
      </Card>
      <Row wrap>
        {codes.map((code, index) => (
          <Card key={code} padding={space.md} style={[styles.line, styles.chip]}>
            <AppText variant="caption" muted tabular>
              {twoDigits(index + 1)}
            </AppText>
            <SecretText>{code}</SecretText>
          </Card>
        ))}
      </Row>
      <Row>
        <CopyButton
          holdMs={1500}
          copiedColor="successText"
          variant="secondary"
          size="medium"
          label="Copy all"
          text={list}
          style={styles.fill}
        />
        <Button
          variant="secondary"
          size="medium"
          icon="share-outline"
          label="Share"
          onPress={() => shareText({ message: `Brevanto backup codes (single-use):\n\n${list}` })}
          style={styles.fill}
        />
      </Row>
      <Checkbox
        label="I've saved these codes somewhere safe (password manager, printed copy, etc.)."
        value={isSaved}
        onChange={setIsSaved}
      />
      <Button label="Done" onPress={done} style={!isSaved && styles.dimmed} />
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center' },
  chip: { flexBasis: '45%', flexGrow: 1, borderRadius: radius.control },
  dimmed: { opacity: 0.5 },
});
