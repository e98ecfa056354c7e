import { isObject, isString } from '@/core/text/textUtils';

export type ApiError = {
  readonly message: string;
  /** The input field that the message is about. */
  readonly field?: string;
  readonly body: Readonly<Record<string, unknown>>;
};

/** Extracts one error message, and the field that it concerns, from a response or a failure. */
export function parseApiError(input: unknown, fallback: string): ApiError {
  const body = toErrorBody(input);
  const { message, field } = findMessage(body);
  return { message: message || fallback, ...(field !== undefined && { field }), body };
}

/** Finds the service's JSON body inside a failure, a response or an envelope. */
function toErrorBody(input: unknown): Readonly<Record<string, unknown>> {
  if (!isObject(input)) return {};
  if (isObject(input.response) && isObject(input.response.data)) return input.response.data;
  if ('success' in input) return input;
  return isObject(input.data) ? input.data : input;
}

function findMessage({ error, errors, data, message }: Readonly<Record<string, unknown>>): {
  message?: string;
  field?: string;
} {
  if (isString(error) && error) return { message: error };
  if (!isObject(errors)) {
    if (isObject(data) && isString(data.message)) return withField(data.message, data.field);
    return isString(message) ? { message } : {};
  }
  if (isString(errors.message)) return withField(errors.message, errors.field);
  const [first] = Object.entries(errors);
  return first && isString(first[1]) ? withField(first[1], first[0]) : {};
}

function withField(message: string, field: unknown): { message: string; field?: string } {
  return isString(field) ? { message, field } : { message };
}
