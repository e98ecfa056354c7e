/*
 * Draws the invite row and passes it the corridor of today's home data as the preferred one, or
 * undefined while there is no such data.
 */
import { StyleSheet } from 'react-native';

import { ReferInviteRow } from '@/account/ReferInviteRow';
import { selectHomeToday } from '@/home/homeSlice';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';

export function ReferRow() {
  const corridor = useAppSelector((state) => selectHomeToday(state)?.corridor);
  return <ReferInviteRow preferred={corridor} style={styles.row} />;
}

const styles = StyleSheet.create({ row: { marginBottom: space.lg } });
