import { AuthLoginScreen } from '@/session/AuthLoginScreen';
import { PageMeta } from '@/shell/kit/PageMeta';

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
