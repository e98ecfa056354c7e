/*
 * Collects the last details before a personal account number is made: the BVN, a look at the name
 * it must match, and the consent. All form state lives in the setup object handed in by the
 * screen, so the parts here only show it and report typing, ticks and presses back to it. The
 * button runs the setup's create action and stays disabled until canCreate holds. If creation
 * fails, the form comes back with the error, the tick still in place and the BVN field empty.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { openLegal } from '@/account/legalUrls';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Checkbox } from '@/kit/controls/Checkbox';
import { Icon } from '@/kit/controls/Icon';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { TextField } from '@/kit/controls/TextField';
import { Touchable } from '@/kit/controls/Touchable';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { radius, space } from '@/kit/theme/tokens';
import { EDIT_PROFILE_HREF, hasUsableName, legalNameOf } from '@/wallet/legalName';

import type { StaticAccountSetup } from './useStaticAccountSetup';

type Props = { readonly setup: StaticAccountSetup };

/**
 * The BVN field shows setup.bvn, which typeBvn has already reduced to digits and cut to 11, so
 * what the player sees is exactly what canCreate measures and what is sent.
 */
export function StaticAccountForm({ setup }: Props) {
  return (
    <>
      <AppText variant="title" size={20} header>
        Your details
      </AppText>
      {/* No maxLength: it would cut a pasted "123-456-789-01" before the dashes are taken out. */}
      <TextField
        label="BVN (11 digits)"
        accessibilityLabel="BVN number"
        hint="Don't know it? Dial *565*0# from the phone number linked to it (MTN, Airtel, Glo, 9mobile)."
        placeholder="00000000000"
        keyboardType="number-pad"
        autoComplete="off"
        importantForAutofill="no"
        textContentType="none"
        value={setup.bvn}
        onChangeText={setup.typeBvn}
      />
      <LegalNameBox setup={setup} />
      <ErrorBanner error={setup.create.error} />
      <IconNote icon="lock-closed" tint="success">
        We check with our verification partner that your BVN matches your name, then send it securely to the bank that
        issues your number. We also compare your date of birth and phone with the record, but a mismatch there never
        blocks you. Brevanto keeps only the last 4 digits.
      </IconNote>
      <Consent setup={setup} />
      <Button label="Create my account number" disabled={!setup.canCreate} onPress={setup.create.run} />
    </>
  );
}

/**
 * Shows the profile's name read-only, because it can be changed only in Profile. Whether the name
 * is usable picks the text, and whether it is locked picks the icon and the line beneath, so the
 * edit link is shown only while an edit is still possible.
 */
function LegalNameBox({ setup: { user } }: Props) {
  const router = useRouter();
  const isLocked = Boolean(user?.legal_name_locked);
  // This is the same check on the same user as in canCreate, so the box asks for a name exactly
  // when the lack of one keeps the button disabled.
  const isUsable = hasUsableName(user);
  return (
    <View style={styles.field}>
      <AppText variant="label">Name — must match your BVN</AppText>
      <Card padding={space.md} style={styles.box}>
        <Row>
          <AppText size={15} muted={!isUsable} style={styles.fill}>
            {isUsable ? legalNameOf(user) : 'Add your name in Profile first'}
          </AppText>
          <Icon name={isLocked ? 'lock-closed-outline' : 'person-outline'} size={18} color="mutedText" />
        </Row>
      </Card>
      {isLocked ? (
        <AppText variant="caption" muted>
          Your legal name is locked. Contact support if it needs correcting.
        </AppText>
      ) : (
        <Touchable role="link" onPress={() => router.push(EDIT_PROFILE_HREF)}>
          <AppText variant="caption" weight="medium" color="accent">
            Wrong name, or your BVN has a middle name? Edit it in Profile
          </AppText>
        </Touchable>
      )}
    </View>
  );
}

/** The link stands under the checkbox and not inside it, where screen readers could not reach it. */
function Consent({ setup: { consent, setConsent } }: Props) {
  // The link's touch area grows only downwards, as the checkbox stands right above it and a press
  // meant for one must not land on the other.
  return (
    <View>
      <Checkbox
        label="I agree that Brevanto checks my BVN with its verification partner and shares it with the bank that issues my account number."
        value={consent}
        onChange={setConsent}
      />
      <Touchable role="link" onPress={() => openLegal('privacy')} hitSlop={{ bottom: space.sm }} style={styles.policy}>
        <AppText variant="label" color="accent" style={styles.underlined}>
          Privacy Policy
        </AppText>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  field: { gap: 6 },
  box: { borderRadius: radius.control },
  policy: { alignSelf: 'flex-start', marginLeft: 24 + space.md, paddingVertical: space.xs },
  underlined: { textDecorationLine: 'underline' },
});
