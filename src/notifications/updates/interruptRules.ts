import { isAtOrUnder } from '@/notifications/notificationRoutes';
import { isGameRoute } from '@/play/room/gameRoute';

/** Flows in which a restart could leave the player unsure of their money or locked out. */
const MONEY_FLOW_ROUTES = [
  '/user/wallet/withdraw',
  '/user/wallet/deposit',
  '/user/wallet/deposit-return',
  '/user/wallet/account-number',
  '/user/wallet/payout-accounts/add',
  '/user/wallet/send-gift',
  '/user/security/pin',
  '/user/security/password',
  '/user/security/2fa',
  '/user/account/verify-identity',
] as const;

type Path = string | null | undefined;

const isMoneyFlowPath = (path: Path) => MONEY_FLOW_ROUTES.some((route) => isAtOrUnder(path, route));

/** Before the sign-in, a restart would throw away a half-filled form. */
export const isSafeToInterrupt = (path: Path) =>
  !isGameRoute(path) && !isMoneyFlowPath(path) && !isAtOrUnder(path, '/auth');
