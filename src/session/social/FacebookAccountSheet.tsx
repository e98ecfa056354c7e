import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly visible: boolean;
  readonly onClose: () => void;
  readonly onChoose: (forceAccountChooser: boolean) => void;
};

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

/** The Facebook kit takes the phone's own account without asking, so the app asks first. */
export function FacebookAccountSheet({ visible, onClose, onChoose }: Props) {
  const { colors } = useAppTheme();
  return (
    <SheetScaffold visible={visible} onRequestClose={onClose} title="Continue with Facebook">
      <Text style={[styles.question, { color: colors.onBackground }]}>Which Facebook account do you want to use?</Text>
      {OPTIONS.map(({ title, hint, icon, forceAccountChooser }) => (
        <Pressable
          key={title}
          accessibilityRole="button"
          onPress={() => {
            onClose();
            onChoose(forceAccountChooser);
          }}
          style={({ pressed }) => [
            styles.option,
            { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder },
            pressed && styles.pressed,
          ]}
        >
          <MaterialCommunityIcons name={icon} size={24} color={colors.onBackground} />
          <View style={styles.texts}>
            <Text style={[styles.title, { color: colors.onBackground }]}>{title}</Text>
            <Text style={[styles.hint, { color: colors.onBackground }]}>{hint}</Text>
          </View>
        </Pressable>
      ))}
    </SheetScaffold>
  );
}

const styles = StyleSheet.create({
  question: { fontFamily: appFonts.lexend.regular, fontSize: 15, marginLeft: 4, marginBottom: 14 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 16,
    marginBottom: 10,
    borderRadius: 16,
    borderWidth: 1,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: appFonts.lexend.semiBold, fontSize: 16 },
  hint: { fontFamily: appFonts.lexend.regular, fontSize: 13, lineHeight: 18, opacity: 0.75 },
});
