/*
 * Serves the sign-up route, pairing the form with its own title and description; like the other
 * auth pages it sets noindex.
 */
import { PageMeta } from '@/kit/web/PageMeta';
import { AuthSignUpScreen } from '@/session/sign-up/AuthSignUpScreen';

export default function AuthSignUp() {
  return (
    <>
      <PageMeta
        title="Create your Brevanto account"
        description="Sign up free. Play skill tournaments on identical boards, practise any game for free, and cash out what you win."
        noindex
      />
      <AuthSignUpScreen />
    </>
  );
}
