/*
 * Serves the request for a reset link; the catch-all auth route shows the same screen with wording
 * for choosing a password.
 */
import { PageMeta } from '@/kit/web/PageMeta';
import { AuthResetPasswordScreen } from '@/session/reset/AuthResetPasswordScreen';

export default function AuthResetPassword() {
  return (
    <>
      <PageMeta
        title="Reset your password — Brevanto"
        description="Enter the email on your Brevanto account and we will send you a link to set a new password."
        noindex
      />
      <AuthResetPasswordScreen />
    </>
  );
}
