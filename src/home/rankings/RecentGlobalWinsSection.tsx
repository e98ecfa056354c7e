/*
 * Shows the first few recent wins from the home slice, with a link to the full list. Each win
 * becomes a WinRow, and pressing it passes the winner to the shared profile sheet. Without wins,
 * an empty section with the same title and the same link target takes its place.
 */
import { router } from 'expo-router';

import { selectHomeRecentActivity } from '@/home/homeSlice';
import { DividedRows } from '@/home/sections/DividedRows';
import { HomeSectionEmpty } from '@/home/sections/HomeSectionEmpty';
import { KnownSection } from '@/home/sections/KnownSection';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { usePlayerSheet } from '@/home/usePlayerSheet';
import { Card } from '@/kit/controls/Card';
import { UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { useAppSelector } from '@/store/hooks';

import { winKey } from './rankingTexts';
import { WinRow } from './WinRow';

const TITLE = 'Recent Global Wins';
const MAX_ROWS = 4;

/**
 * Shared by the filled and the empty section, so both open the same list.
 */
const openAll = () => router.push('/user/wins');

export function RecentGlobalWinsSection() {
  // Takes the first four in store order without sorting, so the newest come first only if the
  // slice holds them that way.
  const wins = useAppSelector(selectHomeRecentActivity).slice(0, MAX_ROWS);
  const { showPlayer, sheet } = usePlayerSheet();
  // Comes after both hooks, because the list may fill on a later render and the hook order must
  // not change.
  if (wins.length === 0) {
    return (
      <KnownSection name="recent_activity">
        <HomeSectionEmpty
          title={TITLE}
          message="No wins across Brevanto yet. Be the first — join a tournament and get on the board."
          iconName="trophy-outline"
          onSeeAllPress={openAll}
        />
      </KnownSection>
    );
  }
  return (
    <>
      <SectionFrame title={TITLE} subtitle="Across Brevanto" link={{ label: 'See all', onPress: openAll }}>
        <Card padding={0} gap={0}>
          <DividedRows>
            {wins.map((win, index) => (
              <WinRow key={winKey(win, index)} win={win} onOpen={showPlayer} />
            ))}
          </DividedRows>
        </Card>
      </SectionFrame>
      <UserProfileSheet {...sheet} />
    </>
  );
}
