import { parse } from 'node:querystring';
import type { HandlerRequest } from './call.ts';
import { DeferredReply, Reply } from './reply.ts';
import { settings } from '../settings.ts';

type Answer = (request: HandlerRequest) => Promise<unknown>;

/** A node in the route trie, one per path segment. "/meets/near" takes precedence over "/meets/:id". */
class RouteNode {
  readonly named = new Map<string, RouteNode>();
  found?: { parameters: string[]; answer: Answer };

  next(part: string): RouteNode {
    const node = this.named.get(part) ?? new RouteNode();
    this.named.set(part, node);
    return node;
  }

  find(parts: readonly string[], at = 0): RouteNode['found'] {
    if (at === parts.length) return this.found;
    return this.named.get(parts[at]!)?.find(parts, at + 1) ?? this.named.get(':')?.find(parts, at + 1);
  }
}

/**
 * Calls route handlers without HTTP. Seeding makes thousands of calls, and HTTP would take a third of the
 * time. Permission checks, transactions and side effects are the same.
 */
export class InProcessRouter {
  private readonly start = new RouteNode();

  add(method: string, path: string, answer: Answer): void {
    const parts = path.split('/');
    const parameters = parts.map((part) => (part.startsWith(':') ? part.slice(1) : ''));
    const end = parts.reduce(
      (node, part) => node.next(part.startsWith(':') ? ':' : part),
      this.start.next(method),
    );
    end.found = { parameters, answer };
  }

  /** Returns the response body. HTTP errors are thrown. */
  async call(method: string, url: string, token: string, body: object = {}): Promise<unknown> {
    const [path, query] = url.split('?') as [string, string?];
    const parts = path.split('/');
    const found = this.start.find([method, ...parts]);
    if (!found) throw new Error(`There is no ${method} ${path}.`);
    const named = found.parameters.flatMap((name, index) => (name ? [[name, parts[index]!]] : []));
    const result = await found.answer({
      method,
      headers: { authorization: `Bearer ${token}` },
      params: Object.fromEntries(named),
      query: parse(query ?? ''),
      body,
      protocol: 'http',
      hostname: 'localhost',
      host: `localhost:${settings.port}`,
      ip: '127.0.0.1',
    });
    const done = result instanceof DeferredReply ? await result.work() : result;
    return done instanceof Reply ? done.body : done;
  }
}
