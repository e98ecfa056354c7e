import { AppText } from '@/kit/controls/AppText';

/** An error line under an input, read out when it appears. */
export function FormError({ text, center }: { readonly text?: string | null; readonly center?: boolean }) {
  if (!text) return null;
  return (
    <AppText variant="label" color="errorText" center={center} role="alert" aria-live="polite">
      {text}
    </AppText>
  );
}
