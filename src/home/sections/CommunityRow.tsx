/*
 * Shows one card whose single row opens the community through openCommunity. The row carries the
 * press and a link's role, with a label of its own for screen readers that says more than the
 * title; the pill at its end has no handler.
 */
import { openCommunity } from '@/core/links/communityLink';
import { Card } from '@/kit/controls/Card';
import { IconBadge } from '@/kit/controls/IconBadge';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';

import { SectionFrame } from './SectionFrame';

export function CommunityRow() {
  return (
    <SectionFrame>
      <Card padding={0}>
        <ListRow
          role="link"
          label="Open the Brevanto Community: news and chat, open to everyone"
          onPress={openCommunity}
          leading={<IconBadge icon="people-outline" size={34} round />}
          title="Brevanto Community"
          subtitle="News first, tips from other players, questions answered."
          trailing={<Pill label="Open" size={13} />}
        />
      </Card>
    </SectionFrame>
  );
}
