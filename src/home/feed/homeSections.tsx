/*
 * Fixes which sections Home can show, their order on a phone, their split over a desktop's two
 * columns, and the element behind each key. The phone's list is the source: the key type and the
 * second column are derived from it. Callers pass lists of keys around, reorder them freely, and
 * turn a key into its section only at the end, through ScreenUI.
 */
import type { ReactElement } from 'react';

import { EliteHomeCard } from '@/home/banners/EliteHomeCard';
import { GameNightBanner } from '@/home/banners/GameNightBanner';
import { RestrictionBanner } from '@/home/banners/RestrictionBanner';
import { FeaturedCarousel } from '@/home/carousel/FeaturedCarousel';
import { OpenNowSection } from '@/home/open-now/OpenNowSection';
import { LeaderboardPreview, TopScorersPreview } from '@/home/rankings/RankingPreviews';
import { RecentGlobalWinsSection } from '@/home/rankings/RecentGlobalWinsSection';
import { CommunityRow } from '@/home/sections/CommunityRow';
import { GamesSection } from '@/home/sections/GamesSection';
import { HowItWorksSection } from '@/home/sections/HowItWorksSection';
import { MyGamesSection } from '@/home/sections/MyGamesSection';
import { RecentTransactionsSection } from '@/home/sections/RecentTransactionsSection';
import { ReferRow } from '@/home/sections/ReferRow';
import { ThisWeekStrip } from '@/home/sections/ThisWeekStrip';
import { TodaySection } from '@/home/today/TodaySection';

/**
 * Derived from the list below, so a key added there fails to compile in ELEMENTS until it has an
 * element.
 */
export type HomeSectionKey = (typeof HOME_SECTIONS)[number];

/** A phone's one column, top to bottom. */
export const HOME_SECTIONS = [
  'Today',
  'OpenNow',
  'FeaturedCarousel',
  'MyLiveGames',
  'MyPastGames',
  'ThisWeek',
  'HowItWorks',
  'Refer',
  'Community',
  'LeaderboardPreview',
  'TopScorersPreview',
  'RecentGlobalWins',
  'GamesSection',
  'RecentTransactions',
] as const;

/** A desktop's left column. */
export const PRIMARY_SECTIONS: readonly HomeSectionKey[] = [
  'Today',
  'OpenNow',
  'FeaturedCarousel',
  'MyLiveGames',
  'GamesSection',
  'MyPastGames',
  'RecentTransactions',
];

/**
 * What the left column doesn't name, in the phone's order: here the seven from ThisWeek to
 * RecentGlobalWins. A new section lands in this column unless it is also added to the left one.
 */
export const SECONDARY_SECTIONS = HOME_SECTIONS.filter((key) => !PRIMARY_SECTIONS.includes(key));

/** Each element is made once, so a section renders again only when what it reads from the store changes. */
const ELEMENTS: Readonly<Record<HomeSectionKey, ReactElement>> = {
  Today: (
    <>
      <RestrictionBanner />
      <EliteHomeCard />
      <GameNightBanner />
      <TodaySection />
    </>
  ),
  OpenNow: <OpenNowSection />,
  FeaturedCarousel: <FeaturedCarousel />,
  MyLiveGames: <MyGamesSection variant="live" />,
  MyPastGames: <MyGamesSection variant="past" />,
  ThisWeek: <ThisWeekStrip />,
  HowItWorks: <HowItWorksSection />,
  Refer: <ReferRow />,
  Community: <CommunityRow />,
  LeaderboardPreview: <LeaderboardPreview />,
  TopScorersPreview: <TopScorersPreview />,
  RecentGlobalWins: <RecentGlobalWinsSection />,
  GamesSection: <GamesSection />,
  RecentTransactions: <RecentTransactionsSection />,
};

/**
 * Hands on no props: a section gets what it needs from its own hooks or from its element above.
 */
export function ScreenUI({ section }: { readonly section: HomeSectionKey }) {
  return ELEMENTS[section];
}
