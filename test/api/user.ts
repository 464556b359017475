import { network } from '../network';

interface DevServer {
  url: string;
  dev(method: string, name: string, body?: object): Promise<any>;
}

export interface ApiUser {
  id: number;
  /** Resolves to the response's body, and throws on an error response. */
  send(method: 'GET' | 'POST' | 'PUT' | 'DELETE', path: string, body?: object): Promise<any>;
}

/** A demo user who acts through the API, to set a test up or to be the other person in it. */
export async function as(backEnd: DevServer, who: string): Promise<ApiUser> {
  const { auth_token, user_id } = await backEnd.dev('POST', 'sign-in', { email: `${who}@demo.test` });
  const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${auth_token}` };
  return {
    id: user_id,
    async send(method, path, body) {
      const request = { method, headers, body: body && JSON.stringify(body) };
      const response = await network.fetch(`${backEnd.url}/api${path}`, request);
      const text = await response.text();
      if (!response.ok) throw new Error(`${method} ${path} answered ${response.status}: ${text}`);
      return text ? JSON.parse(text) : null;
    },
  };
}
