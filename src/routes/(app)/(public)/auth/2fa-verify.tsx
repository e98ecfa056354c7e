import { TwoFactorLoginVerifyScreen } from '@/session/TwoFactorLoginVerifyScreen';
import { PageMeta } from '@/shell/kit/PageMeta';

export default function TwoFactorVerifyRoute() {
  return (
    <>
      <PageMeta
        title="Two-factor verification — Brevanto"
        description="Confirm the code from your authenticator app to finish signing in to Brevanto."
        noindex
      />
      <TwoFactorLoginVerifyScreen />
    </>
  );
}
