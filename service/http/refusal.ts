export type FieldErrors = Readonly<Record<string, string>>;

/** An error response. `extra` holds the fields that an endpoint adds beside the message. */
export class Refusal extends Error {
  readonly status: number;
  readonly errors: FieldErrors | undefined;
  readonly extra: Readonly<Record<string, unknown>>;

  constructor(status: number, message: string, more: { errors?: FieldErrors; extra?: Record<string, unknown> } = {}) {
    super(message);
    this.status = status;
    this.errors = more.errors;
    this.extra = more.extra ?? {};
  }
}

/** A refusal that belongs to one input field. */
export function fieldRefusal(field: string, message: string): Refusal {
  return new Refusal(422, message, { errors: { [field]: message } });
}
