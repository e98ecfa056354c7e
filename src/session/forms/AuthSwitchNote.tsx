import { useRouter, type Href } from 'expo-router';
import { Text, View } from 'react-native';

import { Touchable } from '@/kit/controls/Touchable';

import { useAuthStyles } from './authStyles';

type Props = { readonly question: string; readonly action: string; readonly href: Href };

/** The link between the sign-in and sign-up screens. */
export function AuthSwitchNote({ question, action, href }: Props) {
  const authStyles = useAuthStyles();
  const router = useRouter();
  return (
    <View style={authStyles.signUpNoteHolder}>
      <Text style={authStyles.signUpNote}>{question} </Text>
      <Touchable role="link" onPress={() => router.push(href)}>
        <Text style={authStyles.signUpActionText}>{action}</Text>
      </Touchable>
    </View>
  );
}
