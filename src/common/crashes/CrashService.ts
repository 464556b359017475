import { maskSecrets } from '../logging';

export interface CrashUser {
  id: string;
  email: string;
  username: string;
}

/** A service that collects crashes, with whom they happened to and what led to them. */
export interface CrashService {
  setUser(user: CrashUser | null): void;
  leaveBreadcrumb(text: string): void;
  record(error: Error): void;
}

const BREADCRUMBS = 30;
const CRASHES = 10;

/** Keeps the last crashes of this run in memory, for whoever looks into the running app. */
export class LocalCrashService implements CrashService {
  user: CrashUser | null = null;
  readonly crashes: { error: Error; breadcrumbs: string[] }[] = [];
  private readonly breadcrumbs: string[] = [];

  setUser(user: CrashUser | null): void {
    this.user = user;
  }

  leaveBreadcrumb(text: string): void {
    if (this.breadcrumbs.push(text) > BREADCRUMBS) this.breadcrumbs.shift();
  }

  record(error: Error): void {
    if (this.crashes.push({ error, breadcrumbs: this.breadcrumbs.map(maskSecrets) }) > CRASHES)
      this.crashes.shift();
  }
}
