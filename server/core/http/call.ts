import type { FastifyRequest } from 'fastify';
import { noSession, notFound } from './errors.ts';
import { Input } from './input.ts';
import type { User } from '../data/users.ts';
import { visitor, type Visitor } from '../auth/sessions.ts';

/** What is read of a request. */
export type Asked = Pick<
  FastifyRequest,
  'method' | 'headers' | 'params' | 'query' | 'body' | 'protocol' | 'host' | 'hostname' | 'ip'
>;

/** One request as a domain sees it. */
export class Call {
  readonly request: Asked;
  /** The query of a GET, the JSON body of everything else. */
  readonly input: Input;
  private known: Visitor | null | undefined;

  constructor(request: Asked) {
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

  /** Who is asking. 401 without a valid session. */
  get viewer(): User {
    if (!this.visitor) throw noSession();
    return this.visitor.user;
  }

  param(name: string): string {
    return (this.request.params as Record<string, string | undefined>)[name] ?? '';
  }

  /** A number in the path; what is none names nothing. */
  id(name = 'id'): number {
    const text = this.param(name);
    if (!/^[1-9]\d{0,14}$/.test(text)) throw notFound();
    return Number(text);
  }
}
