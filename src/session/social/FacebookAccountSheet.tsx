/*
 * Offers two ways to continue with Facebook and reports the choice as a single boolean. It holds
 * no state: the parent controls visibility, and a press first closes the sheet and then passes on
 * the option's flag. The sheet itself starts no sign-in.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly visible: boolean;
  readonly onClose: () => void;
  /**
   * Receives true for the browser option and false for the account on the device. It is not called
   * when the sheet is merely dismissed.
   */
  readonly onChoose: (forceAccountChooser: boolean) => void;
};

/**
 * Drawn in this order. Each title also serves as the React key, so titles must stay distinct. `as
 * const` keeps the icon names as literal types instead of widening them to `string`.
 */
const OPTIONS = [
  {
    title: 'The account on this device',
    hint: 'Uses whoever is signed in to the Facebook app. Fastest — no password needed.',
    icon: 'cellphone',
    forceAccountChooser: false,
  },
  {
    title: 'A different account',
    hint: 'Opens Facebook in a browser so you can sign in as someone else.',
    icon: 'account-switch-outline',
    forceAccountChooser: true,
  },
] as const;

/** Asks which Facebook account to use, since the SDK would take the Facebook app's account without asking. */
export function FacebookAccountSheet({ visible, onClose, onChoose }: Props) {
  const { colors } = useAppTheme();
  return (
    <SheetScaffold visible={visible} onRequestClose={onClose} title="Continue with Facebook">
      <AppText size={15} style={styles.question}>
        Which Facebook account do you want to use?
      </AppText>
      {OPTIONS.map(({ title, hint, icon, forceAccountChooser }) => (
        <Touchable
          key={title}
          onPress={() => {
            // The parent is told to close before the choice is handed over, so its visible flag is
            // already being cleared when the sign-in begins.
            onClose();
            onChoose(forceAccountChooser);
          }}
          style={[styles.option, { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder }]}
        >
          <MaterialCommunityIcons aria-hidden name={icon} size={24} color={colors.onBackground} />
          <View style={styles.texts}>
            <AppText weight="semiBold" size={16}>
              {title}
            </AppText>
            <AppText size={13} style={styles.hint}>
              {hint}
            </AppText>
          </View>
        </Touchable>
      ))}
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({
  question: { marginLeft: 4, marginBottom: 14 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 16,
    marginBottom: 10,
    borderRadius: 16,
    borderWidth: 1,
  },
  texts: { flex: 1, gap: 2 },
  hint: { opacity: 0.75 },
});
