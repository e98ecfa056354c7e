/*
 * Shows the bundled logo at a given width and, unless the caller sets a height, derives one from
 * the picture's own proportions.
 */
import { Asset } from 'expo-asset';
import { type ImageStyle } from 'expo-image';
import { StyleSheet, type StyleProp } from 'react-native';

import { Picture } from '@/kit/controls/Picture';
import logo from '@assets/images/logo/logo-cropped.png';

type Props = {
  readonly width?: number;
  readonly height?: number;
  readonly style?: StyleProp<ImageStyle>;
  readonly accessibilityLabel?: string;
};

/**
 * At the default width of 160 this gives a height of about 102.8.
 */
const FALLBACK_ASPECT = 1.557;

export function BrandLogo({ width = 160, height, style, accessibilityLabel = 'Brevanto' }: Props) {
  return (
    <Picture
      source={logo}
      contentFit="contain"
      label={accessibilityLabel}
      style={[{ width, height: height ?? width / aspect() }, style]}
    />
  );
}

/** @public */
export const brandLogoStyles = StyleSheet.create({});

function aspect(): number {
  const picture = Asset.fromModule(logo);
  // A missing or zero dimension takes the fallback, so the height is never divided by zero or NaN.
  return picture.width && picture.height ? picture.width / picture.height : FALLBACK_ASPECT;
}
