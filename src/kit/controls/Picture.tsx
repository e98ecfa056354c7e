import { Image, type ImageProps } from 'expo-image';

type Props = Omit<ImageProps, 'alt' | 'accessibilityLabel'> & {
  /** What the picture shows. Without one it is decoration, and screen readers skip it. */
  readonly label?: string;
};

export function Picture({ label, ...image }: Props) {
  return <Image {...image} accessibilityLabel={label ?? ''} aria-hidden={!label} />;
}
