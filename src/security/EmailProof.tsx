import { AppText } from '@/kit/controls/AppText';

import { EmailCodeField } from './EmailCodeField';
import type { useEmailCode } from './useEmailCode';
import type { useFormError } from './useFormError';

type Props = {
  readonly emailCode: ReturnType<typeof useEmailCode>;
  readonly error: ReturnType<typeof useFormError>;
  readonly email?: string;
  /** The form's own request is in flight. */
  readonly busy: boolean;
};

/** The code field once a code has been mailed; until then only what the service said about mailing one. */
export function EmailProof({ emailCode, error, email, busy }: Props) {
  const { isOpen, code, notice, resend, setCode } = emailCode;
  if (!isOpen) return notice ? <AppText muted>{notice}</AppText> : null;
  return (
    <EmailCodeField
      value={code}
      onChangeText={error.clearing('email_otp', setCode)}
      email={email}
      notice={notice}
      error={error.under('email_otp')}
      resending={busy || resend.busy}
      onResend={() => {
        error.clear();
        return resend.run();
      }}
    />
  );
}
