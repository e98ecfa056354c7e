import { AuthLoginScreen } from '@/session/AuthLoginScreen';
import { PageMeta } from '@/shell/kit/PageMeta';

export default function AuthLogin() {
  return (
    <>
      <PageMeta
        title="Log in to Brevanto"
        description="Log in to your Brevanto account to enter tournaments, check your wallet, and cash out."
        noindex
      />
      <AuthLoginScreen />
    </>
  );
}
