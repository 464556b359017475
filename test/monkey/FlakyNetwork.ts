import type { BrowserContext } from '@playwright/test';
import type { BackEnd } from '../browser';

/**
 * The faults that the back end injects into the next requests (server/dev/faults.ts). Never 500, which means
 * a real bug.
 */
const CONDITIONS = {
  fine: [],
  offline: [],
  'one request fails': [{ status: 502 }],
  'all requests fail': [{ status: 502, times: 999 }],
  'writes fail': ['POST', 'PUT', 'DELETE'].map((method) => ({ method, status: 502, times: 999 })),
  'responses get lost': [{ status: 0, after: true, times: 4 }],
  slow: [{ delay: 1200, times: 999 }],
} satisfies Record<string, object[]>;

export type Condition = keyof typeof CONDITIONS;
export const BAD_CONDITIONS = Object.keys(CONDITIONS).filter((name) => name !== 'fine') as Condition[];

export class FlakyNetwork {
  condition: Condition = 'fine';

  constructor(
    private readonly context: BrowserContext,
    private readonly backEnd: BackEnd,
  ) {}

  async set(condition: Condition): Promise<void> {
    if (condition === this.condition) return;
    this.condition = condition;
    await this.backEnd.dev('PUT', 'faults', CONDITIONS[condition]);
    await this.context.setOffline(condition === 'offline');
  }
}
