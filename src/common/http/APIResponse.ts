import type { ErrorRecord } from 'contract';

export interface APIRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string;
}

/** The status when the response never arrived, was unreadable, or belongs to an earlier session. */
export const NO_REPLY = 520;

/** The status of a flow that ended without sending anything, because the user backed out. */
export const CANCELLED = 499;

/**
 * The outcome of a request. A failed request has one too, so callers have nothing to catch. `Body` describes
 * the body of a success: check `isSuccess` before reading it, and use `errorCode` for a refusal.
 */
export class APIResponse<Body = unknown> {
  /** Null for a response that was created locally, without a request. */
  readonly request: APIRequest | null;
  readonly status: number;
  readonly body: Body;
  /** The user has signed out or in since the request was sent, so this response must be ignored. */
  readonly isOutdated: boolean;

  /** The server sent only a part of a list. The next one starts at this `skip`. */
  readonly next: number | null;

  constructor(
    request: APIRequest | null,
    status: number,
    body: Body,
    isOutdated = false,
    next: number | null = null,
  ) {
    this.request = request;
    this.status = status;
    this.body = body;
    this.isOutdated = isOutdated;
    this.next = next;
  }

  /** "Not modified" is a success for a read, never for a write. */
  get isSuccess(): boolean {
    return (
      (this.status >= 200 && this.status < 300) || (this.status === 304 && this.request?.method === 'GET')
    );
  }

  /** The `error_code` of a refused request. */
  get errorCode(): ErrorRecord['error_code'] | undefined {
    return this.isSuccess ? undefined : this.errorBody<ErrorRecord>().error_code;
  }

  /** The body of an error response with more than a code, such as the public fields of a private club. */
  errorBody<Refusal extends object>(): Partial<Refusal> {
    return !this.isSuccess && typeof this.body === 'object' ? (this.body ?? {}) : {};
  }

  /** The same response with another body. A failure keeps its own, which says what is wrong. */
  withBody<Other>(convert: (body: Body) => Other): APIResponse<Other> {
    const { request, status, isOutdated, next } = this;
    const body = this.isSuccess ? convert(this.body) : (this.body as never);
    return new APIResponse(request, status, body, isOutdated, next);
  }

  get hasMore(): boolean {
    return this.next !== null;
  }

  get isCancelled(): boolean {
    return this.status === CANCELLED;
  }

  /** A server or network error. Retrying a 4xx would only give the same result. */
  get isWorthRetrying(): boolean {
    return this.status >= 500;
  }
}
