/*
 * Copies its text on press and shows a tick with "Copied" for 1.5 seconds; that look is spread
 * last, so it overrides the caller's label and icon.
 */
import { Button, type ButtonProps } from '@/kit/controls/Button';
import { useCopy } from '@/kit/controls/useCopy';

export function CopyButton({ text, label, ...button }: Omit<ButtonProps, 'onPress'> & { readonly text: string }) {
  const { copied, copy } = useCopy({ holdMs: 1500 });
  const look = copied ? ({ label: 'Copied', icon: 'checkmark', color: 'successText' } as const) : null;
  return <Button label={label} icon="copy-outline" {...button} {...look} onPress={() => copy(text)} />;
}
