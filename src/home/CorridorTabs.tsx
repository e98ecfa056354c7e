/*
 * Shows the currency choice as a row of chips; the parent holds the chosen value, and nothing is
 * stored here.
 */
import { StyleSheet } from 'react-native';

import { type ChipOption, ChipRow } from '@/kit/controls/ChipRow';

type Props = {
  readonly tabs?: readonly ChipOption<string>[];
  readonly value: string | null | undefined;
  readonly onChange: (currency: string) => void;
};

export const CORRIDOR_TABS = [
  { key: 'NGN', label: '₦ Naira' },
  { key: 'GHS', label: 'GH₵ Cedi' },
] as const;

/** The switch between naira and cedi games. */
export function CorridorTabs({ tabs = CORRIDOR_TABS, value, onChange }: Props) {
  return <ChipRow tabs label="Currency" options={tabs} value={value} onChange={onChange} style={styles.row} />;
}

/**
 * Fills narrow screens and stays centred at 760 on wider ones.
 */
const styles = StyleSheet.create({ row: { alignSelf: 'center', width: '100%', maxWidth: 760 } });
