import { AppText } from '@/kit/controls/AppText';

/** A small muted line under a figure. Without a text it takes no room. */
export function FinePrint({ children }: { readonly children: string | null | undefined }) {
  if (!children) return null;
  return (
    <AppText variant="caption" muted>
      {children}
    </AppText>
  );
}
