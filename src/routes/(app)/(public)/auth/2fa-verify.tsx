/*
 * Serves the two-factor step of signing in, pairing the code screen with page metadata that
 * carries the noindex flag.
 */
import { PageMeta } from '@/kit/web/PageMeta';
import { TwoFactorLoginVerifyScreen } from '@/session/two-factor/TwoFactorLoginVerifyScreen';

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
