import type { ErrorCode } from '../../../contract/index.ts';

/** An HTTP error. Throwing it rolls back the request's transaction and sends it as the response. */
export class Refusal extends Error {
  readonly status: number;
  readonly body: Record<string, unknown>;

  constructor(status: number, code: string, more: Record<string, unknown> = {}) {
    super(code);
    this.status = status;
    this.body = { error_code: code, ...more };
  }
}

/** Codes outside the contract are for tests and logs; the app shows its generic error for them. */
type Code = ErrorCode | (string & {});

export const invalid = (code: Code = 'failed_validation') => new Refusal(400, code);
export const noSession = () => new Refusal(401, 'no_session');
/** `face` has the public fields of a private object, which are added to the response. */
export const forbidden = (face?: Record<string, unknown>) => new Refusal(403, 'not_authorized', face);
export const notFound = () => new Refusal(404, 'not_found');
export const conflict = (code: Code) => new Refusal(409, code);
