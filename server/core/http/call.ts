import type { FastifyRequest } from 'fastify';
import { noSession, notFound } from './errors.ts';
import { Input } from './input.ts';
import type { User } from '../data/users.ts';
import { visitor, type Visitor } from '../auth/sessions.ts';

/** The parts of a request that handlers use. */
export type HandlerRequest = Pick<
  FastifyRequest,
  'method' | 'headers' | 'params' | 'query' | 'body' | 'protocol' | 'host' | 'hostname' | 'ip'
>;

/** A request, as passed to route handlers. */
export class Call {
  readonly request: HandlerRequest;
  /** The query string for GET, the JSON body for other methods. */
  readonly input: Input;
  private known: Visitor | null | undefined;

  constructor(request: HandlerRequest) {
    this.request = request;
    this.input =
      request.method === 'GET' ? Input.ofQuery(request.query as object) : new Input(request.body ?? {});
  }

  /** Null without a valid session. */
  get visitor(): Visitor | null {
    if (this.known === undefined) {
      const token = /^Bearer (\S+)$/i.exec(this.request.headers.authorization ?? '')?.[1];
      const found = token ? visitor(token) : 'unknown';
      this.known = typeof found === 'string' ? null : found;
    }
    return this.known;
  }

  /** The signed-in user. Throws a 401 without a valid session. */
  get viewer(): User {
    if (!this.visitor) throw noSession();
    return this.visitor.user;
  }

  param(name: string): string {
    return (this.request.params as Record<string, string | undefined>)[name] ?? '';
  }

  /** A numeric path parameter. Throws a 404 if it is not a valid id. */
  id(name = 'id'): number {
    const text = this.param(name);
    if (!/^[1-9]\d{0,14}$/.test(text)) throw notFound();
    return Number(text);
  }
}
