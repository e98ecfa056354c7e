/*
 * Lets a player verify a phone number with a code that is sent to their e-mail address. The first
 * route remembers which number the code was asked for, and the second accepts the code for that
 * number only, then writes the number to the user record. Both run the typed number through
 * `storedPhone`, so +2340 and +234 at the start lead to the same stored text and can be compared
 * directly.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import type { PhoneAnswer } from '../../../src/account/phone/phoneApi';
import { bodyOf, filledText } from '../../http/input';
import { fieldRefusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { checkEmailCode, sendEmailCode, spendEmailCode } from '../session/emailCodes';
import { phoneNumber } from '../session/playerRules';

/** A number as it is stored: without the 0 that people dial at home and often type after the country code. */
export const storedPhone = v.pipe(
  phoneNumber,
  v.transform((number) => number.replace(/^(\+23[34])0/, '$1')),
);

export function phoneRoutes(api: FastifyInstance, service: Service): void {
  api.post('/v1/me/phone/request-otp', async (request): Promise<PhoneAnswer> => {
    const { user } = signedIn(service, request);
    const body = bodyOf(request, v.object({ phone: storedPhone }));
    // Checked before the code goes out, so a number that cannot be verified costs no e-mail.
    refuseIfTaken(service, user.id, body.phone);
    sendEmailCode(service, user.email, 'phone');
    // One number per player: asking again with another number makes the earlier one unverifiable.
    // It is set after sending, so a failed send leaves the previous entry in place.
    service.world.account.phonesToVerify.set(user.id, body.phone);
    return { phone: body.phone, sent_to: user.email };
  });

  api.post('/v1/me/phone/verify', async (request): Promise<PhoneAnswer> => {
    const { user } = signedIn(service, request);
    const body = bodyOf(request, v.object({ phone: storedPhone, otp: filledText }));
    // After a lost answer the code is spent, but the number is verified.
    if (user.phone === body.phone && user.is_phone_verified === 'Yes') return { phone: user.phone };
    // The code itself is tied to the e-mail address and not to a number. Without this test, a code
    // asked for one number could verify another.
    if (service.world.account.phonesToVerify.get(user.id) !== body.phone) {
      throw fieldRefusal('phone', 'Ask for a code for this number first.');
    }
    // Checked again, because another account may have verified the same number since the code was
    // sent.
    refuseIfTaken(service, user.id, body.phone);
    checkEmailCode(service, user.email, 'phone', body.otp);
    // Spent only after the check has passed, and just before the number is stored, so a mistyped
    // code does not use it up.
    spendEmailCode(service, user.email, 'phone');
    user.phone = body.phone;
    user.is_phone_verified = 'Yes';
    return { phone: user.phone };
  });
}

/**
 * Only a verified number blocks others; the same unverified number may stand on several accounts.
 * The player's own record is skipped.
 */
function refuseIfTaken(service: Service, playerId: string, number: string): void {
  for (const { user } of service.world.players.values()) {
    if (user.id !== playerId && user.phone === number && user.is_phone_verified === 'Yes') {
      throw fieldRefusal('phone', 'This number is already verified on another account.');
    }
  }
}
