import { NEXT_PART_HEADER } from 'contract';
import { fileCache } from '~/platform/file-cache';
import { Configuration } from '../configuration';
import { describe, Logger } from '../logging';
import { Timings } from '../timings';
import { generateUUID } from '../utilities/identifiers';
import { type APIRequest, APIResponse, NO_REPLY } from './APIResponse';
import { queryOf } from './query';

/** How a response body is read: as JSON, or as an image that is saved in the file cache. */
export const APIFetchType = { JSON: 1, Blob: 2 } as const;
export type APIFetchType = (typeof APIFetchType)[keyof typeof APIFetchType];

/** The body of a `Blob` request: an image that the server rendered, saved in the file cache. */
export interface RenderedImage {
  data: string;
  path: string;
  base64: string;
}

export type APIMethod = 'GET' | 'POST' | 'PUT' | 'DELETE';
export type Middleware = (response: APIResponse) => Promise<unknown>;

export interface SendOptions {
  /** Error statuses that the caller expects, which are not logged. */
  passStatuses?: readonly number[];
}

export interface SendWithTokenOptions extends SendOptions {
  fetchType?: APIFetchType;
  outputCasing?: 'camelCase';
  /**
   * The server carries out writes with the same id once, and answers the others like the first. By default every write
   * gets a new one, because browsers repeat a request whose response was lost.
   */
  requestId?: string;
}

/** In milliseconds. The app takes in no news of what is being changed, so a write that hangs has to end soon. */
const TIMEOUTS = { read: 30_000, write: 15_000 };
/** Bytes per millisecond of a slow mobile network. A body with a picture takes its time. */
const SLOW_UPLOAD = 10;

/** Error statuses that occur in normal use. */
const NEVER_LOGGED = [304, 400, 401, 403, 404, 410, 500, 502, 504, NO_REPLY];

/** The app's only HTTP client. It never throws: every failure resolves to an `APIResponse`. */
export class RestGateway {
  token: string | null = '';
  baseUrl = '';
  version = '';
  middlewares: Middleware[] = [];
  /** Counts sign-ins and sign-outs, so that responses from an earlier session can be discarded. */
  session = 0;

  async init(token: string | null, version: string): Promise<void> {
    if (token !== this.token) this.session += 1;
    this.token = token;
    this.version = version;
    this.baseUrl = Configuration.settings.API_BASE_URL;
  }

  registerMiddleware(middleware: Middleware): void {
    this.middlewares.push(middleware);
  }

  clearMiddlewares(): void {
    this.middlewares = [];
  }

  /** For endpoints that need no authentication. The request belongs to no session. */
  send<Body = unknown>(
    method: APIMethod,
    path: string,
    parameters: object = {},
    { passStatuses }: SendOptions = {},
  ): Promise<APIResponse<Body>> {
    return this.exchange(method, path, parameters, {}, { passStatuses });
  }

  async sendWithToken<Body = unknown>(
    method: APIMethod,
    path: string,
    parameters: object = {},
    options: SendWithTokenOptions = {},
  ): Promise<APIResponse<Body>> {
    const { session } = this;
    const headers: Record<string, string> = { Authorization: `Bearer ${this.token ?? ''}` };
    if (options.outputCasing) headers['x-output-casing'] = options.outputCasing;
    if (method !== 'GET') headers['Idempotency-Key'] = options.requestId ?? generateUUID();
    return this.exchange(method, path, parameters, headers, options, () => session !== this.session);
  }

  private async exchange<Body>(
    method: APIMethod,
    path: string,
    parameters: object,
    headers: Record<string, string>,
    { fetchType = APIFetchType.JSON, passStatuses = [] }: SendWithTokenOptions,
    isOutdated = () => false,
  ): Promise<APIResponse<Body>> {
    const end = Timings.mark(`API: ${method} ${path}`);
    const request = this.write(method, path, parameters, headers);
    const withheld = () => new APIResponse(request, NO_REPLY, 'The session has ended' as Body, true);
    const abort = new AbortController();
    const timeout =
      request.body === undefined ? TIMEOUTS.read : TIMEOUTS.write + request.body.length / SLOW_UPLOAD;
    const timer = setTimeout(() => abort.abort(), timeout);
    try {
      const reply = await fetch(request.url, { ...request, signal: abort.signal });
      const body = fetchType === APIFetchType.Blob ? await readPicture(reply) : await readJson(reply);
      if (isOutdated()) return withheld();
      const next = Number(reply.headers.get(NEXT_PART_HEADER)) || null;
      const response = new APIResponse(request, reply.status, body as Body, false, next);
      if (fetchType === APIFetchType.JSON)
        for (const middleware of this.middlewares) await middleware(response);
      // A middleware may have ended the session.
      if (isOutdated()) return withheld();
      if (!reply.ok && ![...NEVER_LOGGED, ...passStatuses].includes(reply.status))
        Logger.error(
          'API',
          `${method} ${request.url} (${reply.status})\n\nRequest:\n\n${describe(parameters)}\n\nResponse:\n${describe(body)}`,
        );
      return response;
    } catch (error) {
      if (isOutdated()) return withheld();
      const message = error instanceof Error ? error.message : String(error);
      Logger.warn('API', `${method} ${path}\n${message}`);
      return new APIResponse(request, NO_REPLY, message as Body);
    } finally {
      clearTimeout(timer);
      end();
    }
  }

  private write(
    method: APIMethod,
    path: string,
    parameters: object,
    own: Record<string, string>,
  ): APIRequest {
    const headers = { Accept: 'application/json', 'X-Version': this.version, ...own };
    const url = this.baseUrl + path;
    if (method !== 'GET')
      return {
        method,
        url,
        headers: { ...headers, 'Content-Type': 'application/json' },
        body: JSON.stringify(parameters),
      };
    const query = queryOf(parameters as Record<string, unknown>);
    return { method, url: query ? `${url}?${query}` : url, headers };
  }
}

async function readJson(reply: Response): Promise<unknown> {
  // A captive portal responds to every request with its own page and a success status.
  if (reply.ok && reply.headers.get('content-type')?.startsWith('text/html'))
    throw new Error('A page came in place of an answer');
  const text = await reply.text();
  try {
    return JSON.parse(text) ?? text;
  } catch {
    return text || null;
  }
}

/** Reads an image that the server rendered, such as a match summary. */
async function readPicture(reply: Response) {
  if (!reply.ok) return readJson(reply);
  const bytes = new Uint8Array(await reply.arrayBuffer());
  const file = await fileCache.keepPicture(bytes, `${generateUUID()}.jpeg`);
  return { data: file, path: file, base64: await fileCache.readBase64(file) };
}

export const APIGateway = new RestGateway();
