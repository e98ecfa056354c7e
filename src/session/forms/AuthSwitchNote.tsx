import { useRouter, type Href } from 'expo-router';
import { View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';

import { useAuthStyles } from './authStyles';

type Props = { readonly question: string; readonly action: string; readonly href: Href };

/** The link between the sign-in and sign-up screens. */
export function AuthSwitchNote({ question, action, href }: Props) {
  const authStyles = useAuthStyles();
  const router = useRouter();
  return (
    <View style={authStyles.signUpNoteHolder}>
      <AppText style={authStyles.signUpNote}>{question} </AppText>
      <Touchable role="link" onPress={() => router.push(href)}>
        <AppText style={authStyles.signUpActionText}>{action}</AppText>
      </Touchable>
    </View>
  );
}
