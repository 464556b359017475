import type { ErrorCode } from '../../../contract/index.ts';

/** Thrown anywhere in a call: undoes its transaction and becomes the reply. */
export class Refusal extends Error {
  readonly status: number;
  readonly body: Record<string, unknown>;

  constructor(status: number, code: string, more: Record<string, unknown> = {}) {
    super(code);
    this.status = status;
    this.body = { error_code: code, ...more };
  }
}

/** Codes outside the contract are for tests and the log; the app then shows its general error. */
type Code = ErrorCode | (string & {});

export const invalid = (code: Code = 'failed_validation') => new Refusal(400, code);
export const noSession = () => new Refusal(401, 'no_session');
/** `face` is what a stranger may know of a private object. */
export const forbidden = (face?: Record<string, unknown>) => new Refusal(403, 'not_authorized', face);
export const notFound = () => new Refusal(404, 'not_found');
export const conflict = (code: Code) => new Refusal(409, code);
