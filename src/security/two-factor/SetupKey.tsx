/*
 * Draws the otpauth URI as a QR code, with a button that reveals the setup key as selectable text
 * beside a copy button. An empty otpauth gives a spinner in the code's place, and an empty secret
 * keeps the text row away even while shown is true.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import { Button } from '@/kit/controls/Button';
import { CopyButton } from '@/kit/controls/CopyButton';
import { Row } from '@/kit/controls/Row';
import { radius, space } from '@/kit/theme/tokens';
import type { TwoFactorSetup } from '@/security/securityTypes';

import { SecretText } from './SecretText';

/** Black on white in both themes: scanners fail on an inverted code. */
const QR = { size: 196, color: '#000000', backgroundColor: '#FFFFFF' } as const;

/** The authenticator's key as a QR code, and as text on request. */
export function SetupKey({ secret, otpauth }: TwoFactorSetup) {
  // Starts hidden and lives in this component alone, so a remount hides the key again.
  const [shown, setShown] = useState(false);
  return (
    <>
      <View accessible role="img" aria-label="Setup QR code" style={styles.box}>
        {otpauth ? <QRCode value={otpauth} {...QR} /> : <ActivityIndicator color={QR.color} aria-hidden />}
      </View>
      <Button
        variant="text"
        size="medium"
        icon={shown ? 'eye-off-outline' : 'eye-outline'}
        label={shown ? 'Hide setup key' : 'Show setup key (manual entry)'}
        onPress={() => setShown(!shown)}
      />
      {shown && secret ? (
        <Row>
          <SecretText>{secret}</SecretText>
          <CopyButton
            holdMs={1500}
            copiedColor="successText"
            variant="outline"
            size="small"
            label="Copy"
            text={secret}
          />
        </Row>
      ) : null}
    </>
  );
}

/**
 * The box adds space.lg on each side of the 196-wide code in the code's own white, which leaves
 * scanners a light margin on a dark theme. Its fixed size keeps the layout still when the spinner
 * gives way to the code.
 */
const styles = StyleSheet.create({
  box: {
    width: QR.size + 2 * space.lg,
    height: QR.size + 2 * space.lg,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.control,
    backgroundColor: QR.backgroundColor,
  },
});
