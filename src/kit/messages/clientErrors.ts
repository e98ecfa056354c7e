import { GENERAL_APP_ERROR } from '@/core/constants';
import { empty, isObject, isString } from '@/core/text/textUtils';

export { GENERAL_APP_ERROR };

/** What a caller shows: `errors` when it holds anything, else `message`. */
export type ClientErrorInfo = {
  message: string;
  errors: Record<string, unknown>;
};

export class CustomError extends Error {
  /** Field to text, or one value that stands for the message. */
  readonly errors: unknown;

  constructor({ message, errors }: { message?: string; errors?: unknown }) {
    super(message);
    this.name = 'CustomError';
    this.errors = errors;
  }
}

/** Turns any failure into something that can be shown; never throws. */
export function parseClientError(failure: unknown): ClientErrorInfo {
  if (failure instanceof CustomError) {
    const { errors } = failure;
    if (isFilledRecord(errors)) return { message: failure.message, errors };
    return { message: asText(errors) || failure.message, errors: {} };
  }
  const errors = own(failure, 'errors');
  if (isFilledRecord(errors)) return { message: '', errors };
  const error = own(failure, 'error');
  const message = (isString(error) && error) || asText(own(failure, 'message')) || transportText(failure);
  return { message, errors: {} };
}

/** @public */
export function error_log({ error, message }: { error: unknown; message?: string }): void {
  console.error(message ?? 'An error occurred processing your request. Ref: ', error);
}

/** @public */
export const EVENT_NOT_FOUND = { application_error: 'Event application not found.' };
/** @public */
export const ORG_NOT_FOUND = { application_error: 'Organization not found.' };
/** @public */
export const RECORD_NOT_FOUND = { application_error: 'Record not found.' };
/** @public */
export const APP_ERROR = { application_error: 'An error occurred. Please check your request and try again' };
/** @public */
export const jwt_invalid_token = { invalid_token: 'Invalid authentication token' };
/** @public */
export const jwt_failed_authentication = {
  authentication_error: 'Sorry we could not authenticate your identity. Use the auth endpoint to get a valid token',
};
/** @public */
export const invalid_object_id = { _invalid_object_id: 'Invalid object Id Supplied' };
/** @public */
export const server_error = { _server_error: 'Internal server error occurred' };
/** @public */
export const db_error = { _db_error: 'DB error occurred' };
/** @public */
export const missing_params = { _missing_params: 'Required parameters are missing in your request' };

/** The text for a failure without a message from the service, chosen by why the request failed. */
function transportText(failure: unknown): string {
  const status = Number(own(failure, 'status')) || 0;
  const code = asText(own(failure, 'code'));
  const known = status ? `code ${status}` : code;
  const suffix = known ? ` (${known})` : '';
  switch (own(failure, 'reason')) {
    case 'offline':
      return `We could not reach Brevanto. Check your internet connection and try again${suffix}.`;
    case 'blocked':
      return `Brevanto could not be reached from this network right now. Try again in a minute, or switch between Wi-Fi and mobile data${suffix}.`;
    case 'server':
      return status ? `${GENERAL_APP_ERROR} (code ${status})` : GENERAL_APP_ERROR;
    default:
      return GENERAL_APP_ERROR;
  }
}

function own(value: unknown, key: string): unknown {
  if (typeof value !== 'object' || value === null) return undefined;
  return Object.getOwnPropertyDescriptor(value, key)?.value;
}

function isFilledRecord(value: unknown): value is Record<string, unknown> {
  return isObject(value) && !empty(value);
}

/** A record has no text that a player could read, so it counts as none. */
function asText(value: unknown): string {
  return empty(value) || typeof value === 'object' ? '' : String(value);
}
