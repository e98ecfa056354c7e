/*
 * Serves the bare auth path with the same login screen as auth/login; only the title and
 * description differ.
 */
import { PageMeta } from '@/kit/web/PageMeta';
import { AuthLoginScreen } from '@/session/sign-in/AuthLoginScreen';

export default function AuthIndex() {
  return (
    <>
      <PageMeta
        title="Sign in — Brevanto"
        description="Sign in to Brevanto to join skill tournaments, track your rating and manage your wallet."
        noindex
      />
      <AuthLoginScreen />
    </>
  );
}
