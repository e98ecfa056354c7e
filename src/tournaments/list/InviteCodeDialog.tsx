/*
 * Shows a dialog with one text field and passes the typed code on to the join route. The text is
 * held here and not by the parent, so it lasts while the parent keeps the component mounted,
 * visible or not. The button and the keyboard's submit key share one action, which closes the
 * dialog, clears the field and then navigates.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { CenteredTextInput } from '@/kit/controls/CenteredTextInput';
import { Row } from '@/kit/controls/Row';
import { useAction } from '@/kit/data/useAction';
import { Dialog } from '@/kit/messages/Dialog';
import { appFonts } from '@/kit/theme/appFonts';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/**
 * Limits the raw text in the field, so spaces around a code count towards the 12.
 */
const MAX_CODE_LENGTH = 12;

/** Takes a friend's code to the screen that looks it up. Cancelling keeps what was typed. */
export function InviteCodeDialog({ visible, onClose }: { readonly visible: boolean; readonly onClose: () => void }) {
  const { colors } = useAppTheme();
  const [typed, setTyped] = useState('');
  // The field keeps the raw text, while this copy decides whether the button is enabled and what
  // is sent: " ab12 " is stored as " AB12 " and submitted as "AB12".
  const code = typed.trim();

  const { run: submit } = useAction(() => {
    // The keyboard's submit key gets here even while the button is disabled, so blank input has to
    // stop at this point.
    if (!code) return;
    // A pushed route can leave this screen mounted underneath, so a dialog left open would still
    // be there on the way back.
    onClose();
    setTyped('');
    // Escaping keeps a slash or a question mark in the code from changing the route.
    router.push(`/user/join/${encodeURIComponent(code)}`);
  });

  return (
    <Dialog visible={visible} title="Have an invite code?" onRequestClose={onClose}>
      <AppText muted center>
        Enter the code a friend shared to land in their group.
      </AppText>
      <CenteredTextInput
        accessibilityLabel="Invite code"
        placeholder="e.g. AB12CD"
        placeholderTextColor={colors.quietText}
        value={typed}
        onChangeText={(text) => setTyped(text.toUpperCase())}
        onSubmitEditing={submit}
        autoCapitalize="characters"
        autoCorrect={false}
        autoFocus
        maxLength={MAX_CODE_LENGTH}
        returnKeyType="go"
        style={[
          styles.input,
          { color: colors.onBackground, backgroundColor: colors.cardSurface, borderColor: colors.accent },
        ]}
      />
      <Row gap={space.md}>
        <Button label="Cancel" variant="secondary" size="medium" onPress={onClose} style={styles.button} />
        <Button label="Join group" size="medium" disabled={!code} onPress={submit} style={styles.button} />
      </Row>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  input: {
    height: 56,
    marginVertical: space.xs,
    borderRadius: radius.control,
    borderWidth: 1,
    fontFamily: appFonts.lexend.bold,
    fontSize: 20,
    letterSpacing: 3,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  button: { flex: 1 },
});
