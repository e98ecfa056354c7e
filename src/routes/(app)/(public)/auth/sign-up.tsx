import { AuthSignUpScreen } from '@/session/AuthSignUpScreen';
import { PageMeta } from '@/shell/kit/PageMeta';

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
