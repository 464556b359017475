import { maskSecrets } from '../logging';

export interface CrashUser {
  id: string;
  email: string;
  username: string;
}

/** Collects crashes, with the affected user and the breadcrumbs that led to them. */
export interface CrashService {
  setUser(user: CrashUser | null): void;
  leaveBreadcrumb(text: string): void;
  record(error: Error): void;
}

const BREADCRUMBS = 30;
const CRASHES = 10;

/** Keeps the latest crashes of this run in memory, for debugging. */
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
