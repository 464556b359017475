export interface APIRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string;
}

/** The status of a reply that never came, could not be read, or belongs to an earlier session. */
export const NO_REPLY = 520;

/** One reply. A failed request is a reply too, so callers have nothing to catch. */
export class APIResponse<Body = any> {
  /** Null for a reply that was made without asking the server. */
  readonly request: APIRequest | null;
  readonly status: number;
  readonly body: Body;
  /** The person has signed out or in since the request was sent: nobody waits for this reply any more. */
  readonly isOutdated: boolean;

  constructor(request: APIRequest | null, status: number, body: Body, isOutdated = false) {
    this.request = request;
    this.status = status;
    this.body = body;
    this.isOutdated = isOutdated;
  }

  /** "Not modified" is a good answer to a question, never to a change. */
  get isSuccess(): boolean {
    return (
      (this.status >= 200 && this.status < 300) || (this.status === 304 && this.request?.method === 'GET')
    );
  }

  /** The server failed, or the way to it. A refusal stays one, however often it is asked for. */
  get isWorthRetrying(): boolean {
    return this.status >= 500;
  }
}
