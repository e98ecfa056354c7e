import { useRouter, type Href } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { useAuthStyles } from './authStyles';

type Props = { readonly question: string; readonly action: string; readonly href: Href };

/** The way from signing in to signing up, and back. */
export function AuthSwitchNote({ question, action, href }: Props) {
  const authStyles = useAuthStyles();
  const router = useRouter();
  return (
    <View style={authStyles.signUpNoteHolder}>
      <Text style={authStyles.signUpNote}>{question} </Text>
      <Pressable
        accessibilityRole="link"
        hitSlop={14}
        onPress={() => router.push(href)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <Text style={authStyles.signUpActionText}>{action}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
