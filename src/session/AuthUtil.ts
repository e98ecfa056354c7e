/*
 * Builds the tables of rules that `validateJoiPost` applies to the forms and requests of sign-up,
 * sign-in, password reset and token exchange. Small factories turn a title into a field with
 * default messages, and `refuse` holds the check on the text, which gives null for an accepted
 * value or the message to show. Fields used by several schemas are built once at the top and
 * shared, so a change to one of them reaches each schema that includes it. The factories are
 * hoisted functions, but the expressions they read are constants and must stay above the first
 * call.
 */
import { dateOfBirthError } from '@/account/ageRules';
import { VALID_PHONE_REGEX } from '@/core/constants';
import { DevicePlatformEnum, UserLoginProviderEnum } from '@/core/enums';

import { passwordRejectionReason } from './passwordRules';
import type { Schema, TextField } from './validateJoiPost';

const EMAIL =
  /^[\w!#$%&'*+/=?^`{|}~\u0080-\uffff-]+(\.[\w!#$%&'*+/=?^`{|}~\u0080-\uffff-]+)*@([a-z\d\u0080-\uffff-]+\.)+[a-z\d\u0080-\uffff-]+$/i;
/** A tone mark can be a character of its own, as in "Adébáyọ̀". */
const NAME = /^\p{L}[\p{L}\p{M}0-9 .,'‘’´′-]+$/u;
const LETTERS_AND_DIGITS = /^[A-Za-z0-9]+$/;

const names = {
  first_name: nameField('First Name'),
  last_name: nameField('Last Name'),
};
/**
 * Replaces the default message for an empty value, which would have named the field 'Phone
 * Number'.
 */
const phone = textField('Phone Number', {
  empty: "'phone' cannot be empty",
  refuse: pattern(
    new RegExp(VALID_PHONE_REGEX),
    "'Phone Number' should be a valid international number of 11 to 16 numbers including the country code.",
  ),
});
const email = emailField('Email');
/**
 * `sameAs` refers to the other field by its key, so `password` must keep that name in each schema
 * that spreads this object. The strength rule sits on `password` alone, so a weak password entered
 * twice gives one message.
 */
const newPassword = {
  password: textField('Password', { refuse: passwordRejectionReason }),
  passwordConfirmation: textField('Confirm Password', {
    sameAs: { field: 'password', message: 'Passwords do not match' },
  }),
};
/**
 * The list comes from the enum, so a provider added there is accepted here too; only the biometric
 * one is left out.
 */
const loginProvider = textField('Login Provider', {
  refuse: oneOf(
    'Login Provider',
    Object.values(UserLoginProviderEnum).filter((provider) => provider !== UserLoginProviderEnum.BIOMETRIC),
  ),
});
/**
 * Needs a scheme, a colon and then at least one character, with no white space: 'file:a' passes
 * and 'photo.png' does not.
 */
const avatar = textField('Avatar', {
  optional: true,
  refuse: pattern(/^[a-z][a-z\d+.-]*:\S+$/i, "'Avatar' must be a valid address"),
});

/** The validation schemas of the signed-out forms, with the message for each way a field can fail. */
class AuthUtil {
  readonly createAccountSchema: Schema = { ...names, phone, ...newPassword, email, loginProvider, avatar };

  /**
   * Passes the label 'email' to `emailField`, so its format message is spelled differently from
   * that of the shared `email` field.
   */
  readonly createAccountEmailFormSchema: Schema = {
    ...names,
    phone,
    email: emailField('email'),
    date_of_birth: textField('Date of Birth', { empty: 'Please enter your date of birth', refuse: dateOfBirthError }),
  };

  /**
   * The password has no `refuse` rule here, so one that breaks today's rules for new passwords can
   * still be submitted.
   */
  readonly signInAccountSchema: Schema = {
    password: textField('Password', { notText: "Password should be a type of 'text'" }),
    email,
  };

  readonly resetPasswordEmailInputSchema: Schema = { email };

  /**
   * The code stays text, which keeps leading zeros: '000000' is valid.
   */
  readonly resetPasswordOTPInputSchema: Schema = {
    otp: textField('OTP', {
      notText: "'OTP' should be a type of 'number'",
      refuse: pattern(/^[0-9]{6}$/, "'OTP' must be a 6-digit number."),
    }),
  };

  readonly resetPasswordPasswordInputSchema: Schema = newPassword;

  /**
   * Spreading a shared field and adding `optional` makes a copy, so the other schemas still
   * require it. The phone uses the same expression as above with another message.
   */
  readonly createSocialAccountSchema: Schema = {
    first_name: { ...names.first_name, optional: true },
    last_name: { ...names.last_name, optional: true },
    phone: {
      ...phone,
      optional: true,
      refuse: pattern(
        new RegExp(VALID_PHONE_REGEX),
        "'Phone Number' should be a valid international number of 11 to 15 numbers including the country code.",
      ),
    },
    email,
    loginProvider,
    avatar,
  };

  /**
   * Unlike `resetPasswordOTPInputSchema`, this one takes letters too: 'A1B2C3' passes here and
   * fails there.
   */
  readonly resetAccountPasswordSchema: Schema = {
    otp: textField('OTP', { refuse: pattern(/^[A-Za-z0-9]{6}$/, "'OTP' must be 6 letters or numbers.") }),
    ...newPassword,
    email,
    loginProvider,
  };

  /**
   * An error inside `user` is reported under the key `user`. The `s` flag on the device id lets
   * line breaks count towards the five characters.
   */
  readonly generateTokenSchema: Schema = {
    user: { nested: { id: codeField('User ID'), email, unique_hash: textField('Unique Hash') } },
    loginProvider,
    devicePlatform: textField('Device Platform', {
      refuse: oneOf('Device Platform', Object.values(DevicePlatformEnum)),
    }),
    deviceId: textField('Device ID', { refuse: pattern(/^.{5,}$/s, "'Device ID' must be at least 5 characters long") }),
  };

  /**
   * The codes take only ASCII letters and digits, so a hyphen, underscore or space is refused. The
   * bank account number is text of exactly ten digits, which keeps its leading zeros.
   */
  readonly AuthCreateAccountSchema: Schema = {
    dynamicAccountGroupCode: codeField('Dynamic Account Group Code'),
    staticAccountGroupCode: codeField('Static Account Group Code'),
    customNubanStaticAccountGroupCode: codeField('Custom Nuban Static Account Group Code'),
    clientId: codeField('Client ID'),
    clientSecret: codeField('Client Secret'),
    webhookVerifyToken: { ...codeField('Webhook Verify Token'), optional: true },
    bankAccountNumber: textField('Bank Account Number', {
      refuse: pattern(/^[0-9]{10}$/, "'Bank Account Number' must be a 10-digit number."),
    }),
    bankAccountName: textField('Bank Account Name', {
      optional: true,
      refuse: pattern(/^[A-Za-z][A-Za-z0-9 -]*$/, "'Bank Account Name' must be a valid name."),
    }),
    bankCode: textField('Bank Code', {
      optional: true,
      refuse: pattern(/^[0-9]{3,10}$/, "'Bank Code' must be a number of 3 to 10 digits."),
    }),
  };
}

/**
 * One instance serves every importer, so a schema must not be changed at run time.
 */
export default new AuthUtil();

/**
 * `rules` is spread last, so a caller's message replaces the default; a key given as undefined
 * would also wipe it out.
 */
function textField(title: string, rules: Partial<TextField> = {}): TextField {
  return {
    missing: `'${title}' is a required field`,
    empty: `'${title}' cannot be empty`,
    notText: `'${title}' should be a type of 'text'`,
    ...rules,
  };
}

/**
 * `NAME` wants a letter followed by at least one more character, so 'Al' passes and 'A' fails.
 */
function nameField(title: string): TextField {
  const message = `'${title}' must be a valid name. Only alphabets, numbers and .,'‘’´′- are accepted. Must start with an alphabet`;
  return textField(title, { refuse: pattern(NAME, message) });
}

/**
 * `label` appears only in the format message; the missing, empty and not-text messages say 'Email
 * Address'.
 */
function emailField(label: string): TextField {
  return textField('Email Address', { refuse: pattern(EMAIL, `'${label}' must be a valid email address`) });
}

function codeField(title: string): TextField {
  return textField(title, { refuse: pattern(LETTERS_AND_DIGITS, `'${title}' may only hold letters and numbers.`) });
}

/**
 * The expression is reused for every call, so it must not carry the `g` or `y` flag: `test` would
 * then remember its position and could refuse a valid value the next time.
 */
function pattern(expected: RegExp, message: string): (text: string) => string | null {
  return (text) => (expected.test(text) ? null : message);
}

/**
 * The comparison is exact, including upper and lower case, and the message lists the allowed
 * values in the order given.
 */
function oneOf(title: string, allowed: readonly string[]): (text: string) => string | null {
  return (text) => (allowed.includes(text) ? null : `'${title}' must be one of ${allowed.join(', ')}`);
}
