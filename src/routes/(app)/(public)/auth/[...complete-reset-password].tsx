/*
 * Catches auth paths that no more specific route matches and shows the same reset screen as
 * auth/reset-password, under its own title.
 */
import { PageMeta } from '@/kit/web/PageMeta';
import { AuthResetPasswordScreen } from '@/session/reset/AuthResetPasswordScreen';

export default function AuthCompleteResetPassword() {
  return (
    <>
      <PageMeta
        title="Choose a new password — Brevanto"
        description="Set a new password for your Brevanto account using the link from your reset email."
        noindex
      />
      <AuthResetPasswordScreen />
    </>
  );
}
