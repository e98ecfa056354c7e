import { ACCOUNT_ITEM, isSelected, railSections } from './railItems';

const all = railSections({ moneyOutLocked: false, referOffersOpen: true });
const labels = (sections: typeof all) => sections.flatMap(({ items }) => items.map(({ label }) => label));

test.each([
  ['/user/wallet/payout-accounts', ['Wallet', 'Payout accounts']],
  ['/user/games/how-to-play', ['Play', 'How to Play']],
  ['/user/referrals', []],
  ['/community', []],
])('on %s these look selected: %j', (path, selected) => {
  expect(all.flatMap(({ items }) => items.filter((item) => isSelected(path, item)).map(({ label }) => label))).toEqual(
    selected,
  );
});

test('payout accounts and referral items are hidden while they are unavailable', () => {
  expect(labels(all)).toHaveLength(16);
  expect(labels(railSections({ moneyOutLocked: true, referOffersOpen: false }))).not.toEqual(
    expect.arrayContaining(['Payout accounts']),
  );
  expect(railSections({ moneyOutLocked: true, referOffersOpen: false })[1]?.items).toHaveLength(4);
  expect(isSelected('/user/account/edit', ACCOUNT_ITEM)).toBe(true);
});
