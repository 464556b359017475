import type { Stores } from '~/stores';
import type { ApiUser } from '../api/user';

export type DemoUser = 'linh' | 'marcus' | 'hanh' | 'sofia' | 'omar' | 'ida' | 'noah';

/** Signs another demo user in to the API, for a row that needs somebody else to act first. */
type SignIn = (user: DemoUser) => Promise<ApiUser>;

export interface Visit {
  uri: string;
  /** Posted with the URI. Plain JSON; see `Row.models` for anything else. */
  data?: Record<string, unknown>;
  /** A page to open and let load first, for a sheet or form that reads what its parent page has cached. */
  over?: string;
}

/** One state of one page. Tables import nothing of a test runner, so that any runner can open their rows. */
export interface Row {
  /** The pattern, exactly as in the route table. It must be the top page once the row is open. */
  route: string;
  /** Distinguishes several rows of one route in reports. */
  state?: string;
  /** Null is signed out; `find` then asks as Linh. */
  user: DemoUser | null;
  /** Finds or creates what the page shows, as `user`. The default URI is the pattern without its optional parts. */
  find?(api: ApiUser, as: SignIn): string | Visit | Promise<string | Visit>;
  /**
   * Adds what JSON cannot carry (models, functions) to the posted data. A browser runs it from its source text, so it
   * must be an arrow function that uses only its arguments.
   */
  models?: (stores: Stores, data: any) => object | Promise<object>;
  /** Posts a callback that does nothing, for a page that returns a choice. */
  callback?: boolean;
  /** Accessible names of buttons, tabs, links or options to press in turn once the page is open. */
  taps?: (string | RegExp)[];
  /** A visible text or label of the top page, in English. Prefer one that shows only once the page has its data. */
  text: string | RegExp;
}

export async function findVisit(row: Row, as: SignIn): Promise<Visit> {
  const found = (await row.find?.(await as(row.user ?? 'linh'), as)) ?? row.route.replaceAll(/\(.*?\)/g, '');
  return typeof found === 'string' ? { uri: found } : found;
}
