import { Button, type ButtonProps } from './Button';
import { type CopyOptions, useCopy } from './useCopy';

type Props = Omit<ButtonProps, 'onPress'> &
  CopyOptions & {
    /** What goes to the clipboard. */
    readonly text: string;
    /** The label's colour while it reads "Copied". */
    readonly copiedColor?: ButtonProps['color'];
  };

/** Copies a text, and reads "Copied" for a moment. */
export function CopyButton({ text, holdMs, withHaptic, copiedColor, ...button }: Props) {
  const { copied, copy } = useCopy({ holdMs, withHaptic });
  const look = copied ? ({ label: 'Copied', icon: 'checkmark', color: copiedColor ?? button.color } as const) : null;
  return <Button icon="copy-outline" {...button} {...look} onPress={() => copy(text)} />;
}
