/*
 * Passes its props on to AppButton, and puts the caller's label style after its own font so that
 * the caller's wins.
 */
import { StyleSheet } from 'react-native';
import type { ButtonProps } from 'react-native-paper';

import { AppButton } from '@/kit/controls/AppButton';
import { appFonts } from '@/kit/theme/appFonts';

/** The app's button in the game room's font. */
export function GameButton({ labelStyle, ...button }: ButtonProps) {
  return <AppButton {...button} labelStyle={[styles.label, labelStyle]} />;
}

const styles = StyleSheet.create({ label: { fontFamily: appFonts.poppins.semiBold } });
