/*
 * Shows a card that offers a cedi wallet and, on request, the sheet that adds one.
 * `useAddWalletNudge` suggests the currency and takes the answer, and the card appears only for
 * GHS. "Not now" dismisses the offer, while a finished addition marks it as shown and makes the
 * new wallet active.
 */
import { useState } from 'react';

import { persistActiveWalletCurrency } from '@/core/money/walletSlice';
import { useAddWalletNudge } from '@/home/useAddWalletNudge';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { useInPlace } from '@/kit/data/useHold';
import { space } from '@/kit/theme/tokens';
import { useAppDispatch } from '@/store/hooks';
import { AddWalletBottomSheet } from '@/wallet/AddWalletBottomSheet';

/** Offers a cedi wallet to a player who seems to be in Ghana without one. */
export function GhanaWalletPrompt() {
  const dispatch = useAppDispatch();
  const { suggestedCurrency, dismiss, markShown } = useAddWalletNudge();
  const [isAdding, setAdding] = useState(false);
  const isOffered = useInPlace(suggestedCurrency === 'GHS');
  // The sheet is part of this component, so `isAdding` keeps it mounted even if the offer ends
  // while it is open.
  if (!isOffered && !isAdding) return null;

  // Takes the currency that the sheet reports, as GHS is only its prefilled choice. Neither call
  // is awaited.
  function activate(currency: string) {
    void markShown(currency);
    void dispatch(persistActiveWalletCurrency(currency));
  }

  return (
    <>
      {isOffered ? (
        <Card tint="primary" padding={space.md}>
          <AppText variant="strong">Playing from Ghana?</AppText>
          <AppText size={13}>
            Add your cedi wallet to deposit with Mobile Money and see games in cedis. Your naira wallet stays as it is.
          </AppText>
          <Row>
            <Button label="Add cedi wallet" size="small" onPress={() => setAdding(true)} />
            <Button label="Not now" size="small" variant="text" onPress={dismiss} />
          </Row>
        </Card>
      ) : null}
      <AddWalletBottomSheet
        visible={isAdding}
        prefillCurrency="GHS"
        onAdded={activate}
        onClose={() => setAdding(false)}
      />
    </>
  );
}
