/*
 * Turns a player's record into that of nobody while the id stays valid for everything that refers
 * to it. The player object is overwritten in place, then the records kept under the id are removed
 * from the other stores.
 */
import { endAllSessions } from '../../http/sessions';
import { newPlayer, type Player } from '../../seed/players';
import type { Service } from '../../service';

/** Erases who the player was. Transactions, identity checks and results stay, under the bare id. */
export function anonymise(service: Service, player: Player): void {
  const { id, country_code: countryCode } = player.user;
  const { account, messaging, notifications, security, wallet, files } = service.world;
  endAllSessions(service, player);

  const nobody = { email: `closed-${id}@brevanto.invalid`, firstName: '', lastName: '', phone: '', dateOfBirth: '' };
  // A fresh player with the old id, country and creation time supplies neutral values for the
  // user's fields.
  const blank = newPlayer({ ...nobody, id, countryCode, now: player.createdAt });
  Object.assign(player.user, blank.user, { deletion_status: 'ANONYMISED' });
  Object.assign(player, { passwordHash: '', totpSecret: '', backupCodes: [], isElite: false });

  const personal = [
    security.pinHashes,
    security.credentialDigests,
    wallet.payoutAccounts,
    notifications.inboxes,
    notifications.prefs,
    account.phonesToVerify,
    account.exports,
    account.sharingWins,
  ];
  for (const records of personal) records.delete(id);
  for (const [token, device] of notifications.devices) if (device.playerId === id) notifications.devices.delete(token);
  // Keys have the form folder/playerId/name. Those under kyc/ belong to the identity checks and
  // stay.
  for (const key of files.keys()) if (key.split('/')[1] === id && !key.startsWith('kyc/')) files.delete(key);
  for (const ticket of account.tickets.values()) if (ticket.ownerId === id) account.tickets.delete(ticket.record.id);
  // Messages are emptied and marked as deleted rather than removed, so their entries remain in the
  // store.
  for (const message of messaging.messages.values()) {
    if (message.authorId === id) Object.assign(message, { text: '', entities: [], isDeleted: true });
  }
}
