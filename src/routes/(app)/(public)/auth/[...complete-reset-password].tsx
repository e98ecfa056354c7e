import { PageMeta } from '@/kit/web/PageMeta';
import { AuthCompleteResetPasswordScreen } from '@/session/reset/AuthCompleteResetPasswordScreen';

export default function AuthCompleteResetPassword() {
  return (
    <>
      <PageMeta
        title="Choose a new password — Brevanto"
        description="Set a new password for your Brevanto account using the link from your reset email."
        noindex
      />
      <AuthCompleteResetPasswordScreen />
    </>
  );
}
