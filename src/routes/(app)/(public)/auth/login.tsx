/*
 * Serves auth/login, the public group's initial route, with the login screen and page metadata
 * flagged noindex.
 */
import { PageMeta } from '@/kit/web/PageMeta';
import { AuthLoginScreen } from '@/session/sign-in/AuthLoginScreen';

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
