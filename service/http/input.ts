import type { FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { fieldRefusal, Refusal } from './refusal';

/** A string that is not blank. It is not trimmed. */
export const filledText = v.pipe(
  v.string(),
  v.check((text) => text.trim() !== '', 'Please enter your {field}.'),
);

/** Text that reads as empty when it is left out. */
export const textOrEmpty = v.nullish(v.string(), '');

/**
 * The request's body as the schema describes it, or a 422 that names the first wrong field with its message. In a
 * message, "{field}" stands for the field's name.
 */
export function bodyOf<Schema extends v.GenericSchema>(request: FastifyRequest, schema: Schema): v.InferOutput<Schema> {
  return checked(request.body ?? {}, schema);
}

/** Like `bodyOf`, for the query string, whose values are all strings. */
export function queryOf<Schema extends v.GenericSchema>(
  request: FastifyRequest,
  schema: Schema,
): v.InferOutput<Schema> {
  return checked(request.query, schema);
}

/** A parameter of the route's path, such as "id" of "/v1/groups/:id". */
export function paramOf(request: FastifyRequest, name: string): string {
  return checked(request.params, v.record(v.string(), v.string()))[name] ?? '';
}

function checked<Schema extends v.GenericSchema>(input: unknown, schema: Schema): v.InferOutput<Schema> {
  const result = v.safeParse(schema, input, { abortEarly: true, message: plainMessage });
  if (result.success) return result.output;
  const [issue] = result.issues;
  const field = issue.path?.map((step) => String(step.key)).join('.');
  if (field) throw fieldRefusal(field, issue.message.replace('{field}', field.replaceAll('_', ' ')));
  throw new Refusal(422, issue.message.replace('{field}', 'request'));
}

/** The message for a schema without its own. The library's default would echo the value, which may be a PIN. */
function plainMessage(issue: v.BaseIssue<unknown>): string {
  return issue.input === undefined ? 'Please enter your {field}.' : 'This {field} is not valid.';
}
