/*
 * Shows one corridor as a card, either as a row to press in the list or, with a trailing control,
 * as the summary above the account form.
 */
import type { ReactNode } from 'react';

import { displayLabel } from '@/core/text/textUtils';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { Pill } from '@/kit/controls/Pill';
import type { PayoutCorridor } from '@/wallet/payoutTypes';

type Props = { readonly corridor: PayoutCorridor; readonly onPress?: () => void; readonly trailing?: ReactNode };

export function CorridorCard({ corridor, onPress, trailing }: Props) {
  // A corridor that is coming soon loses its press handler, and the "Soon" pill replaces the
  // caller's trailing control. A missing flag counts as available, as it does in the filter of
  // useCorridorChoice.
  const isComing = corridor.coming_soon === true;
  return (
    <Card padding={0} style={isComing && { opacity: 0.7 }}>
      <ListRow
        icon="globe-outline"
        title={<AppText variant="strong">{corridor.label}</AppText>}
        subtitle={`${corridor.country_code} • ${corridor.currency} • via ${displayLabel(corridor.provider)}`}
        trailing={isComing ? <Pill label="Soon" color="cta" /> : trailing}
        onPress={isComing ? undefined : onPress}
      >
        {isComing ? (
          <AppText variant="caption" color="ctaText">
            {corridor.coming_soon_note || 'Coming soon'}
          </AppText>
        ) : null}
      </ListRow>
    </Card>
  );
}
