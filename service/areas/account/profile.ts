/*
 * Lets players read and change their own record. Every route works directly on the `user` object
 * of the signed-in player, so a write takes effect at once for all code that holds it. The general
 * patch checks every change first and writes them together at the end, while the date of birth and
 * the team name have routes of their own because they follow special rules. Uniqueness of names is
 * tested against all players in `service.world.players`.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { UserFields } from '../../../src/account/profileApi';
import { bodyOf, filledText } from '../../http/input';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { adultDateOfBirth, legalName } from '../session/playerRules';
import { storedPhone } from './phone';

/**
 * Tested after the name has been put in lower case, so capitals are accepted in the input but not
 * kept.
 */
const USERNAME = /^[a-z0-9._-]{3,24}$/;
/**
 * Reserved for team names: `freeUsername` refuses it in any mixture of upper and lower case.
 */
const TEAM_PREFIX = 'Brevanto_';

/**
 * This list is what a player may change. `v.object` leaves unlisted keys out of its output, so
 * fields such as `legal_name_locked` or `is_staff` cannot reach the `Object.assign` below.
 */
const profileChanges = v.partial(
  v.object({
    first_name: legalName,
    middle_name: v.union([v.literal(''), legalName]),
    last_name: legalName,
    username: v.string(),
    // A picture's address, or empty for none. Every list that shows the player carries it.
    avatar: v.pipe(v.string(), v.maxLength(2048), v.regex(/^(https?:\/\/\S+)?$/)),
    phone: storedPhone,
  }),
);

/** The player's own record. */
export function profileRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/me', async (request) => signedIn(service, request).user);

  api.patch('/v1/me', async (request) => {
    const { user } = signedIn(service, request);
    const changes: Partial<typeof user> = bodyOf(request, profileChanges);
    // Looks for the presence of a field, not for a difference, so once the name is locked even
    // sending the same name again is refused.
    const name = ['first_name', 'middle_name', 'last_name'].find((field) => field in changes);
    if (name && user.legal_name_locked) throw fieldRefusal(name, 'Your legal name can no longer be changed here.');
    if (changes.username !== undefined) changes.username = freeUsername(service, user.id, changes.username);
    // A different number has not been proven yet. Sending the current number again keeps its
    // verified mark.
    if (changes.phone !== undefined && changes.phone !== user.phone) changes.is_phone_verified = 'No';
    // Written last, after everything that can throw, so a refused request changes no field at all.
    return Object.assign(user, changes);
  });

  api.post('/v1/me/legal-name/confirm', async (request): Promise<UserFields> => {
    const { user } = signedIn(service, request);
    user.legal_name_confirmed = true;
    return { legal_name_confirmed: true };
  });

  api.post('/v1/me/date-of-birth', async (request): Promise<UserFields> => {
    const { user } = signedIn(service, request);
    const { date_of_birth } = bodyOf(request, v.object({ date_of_birth: filledText }));
    // The same date again, as after a lost answer, does not use up the one correction.
    if (date_of_birth !== user.date_of_birth) {
      // An empty stored date means that none was given yet. The first date sets
      // `date_of_birth_can_correct` to true, a second, different one sets it to false, and a third
      // is refused.
      const correcting = user.date_of_birth !== '';
      if (correcting && !user.date_of_birth_can_correct) {
        throw fieldRefusal('date_of_birth', 'Your date of birth is on file. Contact support if it needs correcting.');
      }
      // Assigned before the flag, so a date that is refused here does not use up the correction.
      user.date_of_birth = adultDateOfBirth(date_of_birth, service.clock.now());
      user.date_of_birth_can_correct = !correcting;
    }
    return { date_of_birth: user.date_of_birth, date_of_birth_can_correct: user.date_of_birth_can_correct };
  });

  api.put('/v1/me/team-handle', async (request): Promise<UserFields> => {
    const { user } = signedIn(service, request);
    if (user.is_staff !== 'Yes' && !user.team_handle_required)
      throw new Refusal(403, 'Team names are for the Brevanto team.');
    const typed = bodyOf(request, v.object({ handle: filledText })).handle.replace(/\s/g, '');
    // For example, "blue team" loses its space, becomes "Blueteam" and is stored behind the
    // prefix. Only the first letter is changed; other capitals stay as typed.
    const handle = typed.charAt(0).toUpperCase() + typed.slice(1);
    if (!/^[A-Za-z0-9]{2,16}$/.test(handle)) throw fieldRefusal('staff_handle', 'Use 2 to 16 letters and numbers.');
    if (usernameTaken(service, user.id, TEAM_PREFIX + handle))
      throw fieldRefusal('staff_handle', 'This name is taken.');
    user.username = TEAM_PREFIX + handle;
    user.team_handle_required = false;
    return { username: user.username, team_handle_required: false };
  });
}

/**
 * Returns the name in the form to store, or refuses it. An empty name is allowed and skips the
 * uniqueness test, so any number of players can have none.
 */
function freeUsername(service: Service, playerId: string, typed: string): string {
  const username = typed.trim().toLowerCase();
  if (username === '') return '';
  if (!USERNAME.test(username) || username.startsWith(TEAM_PREFIX.toLowerCase())) {
    throw fieldRefusal('username', 'Username must be 3-24 chars: letters, numbers, dot, underscore, dash');
  }
  if (usernameTaken(service, playerId, username)) throw fieldRefusal('username', 'This username is taken.');
  return username;
}

/**
 * Compares in lower case, because team names keep their capitals while ordinary usernames do not.
 */
function usernameTaken(service: Service, playerId: string, username: string): boolean {
  return [...service.world.players.values()].some(
    ({ user }) => user.id !== playerId && user.username.toLowerCase() === username.toLowerCase(),
  );
}
