import { clock } from './clock.ts';
import { forgetWithDatabase, inTransaction, sql, table, transaction } from './data/db.ts';

table(`CREATE TABLE IF NOT EXISTS jobs (
  kind TEXT NOT NULL, ref NOT NULL, due INTEGER NOT NULL, PRIMARY KEY (kind, ref)) WITHOUT ROWID`);
table('CREATE INDEX IF NOT EXISTS jobs_due ON jobs (due)');

type Ref = number | string;
const RETRY = 60;
const work = new Map<string, (ref: never, now: number) => void>();
const plans: (() => void)[] = [];

/**
 * Scheduled jobs. A job must be idempotent: it reads the current state and may find nothing to do. Booking a
 * job again reschedules it.
 */
export const jobs = {
  /** While a job runs, the clock is set to its due time. `now` is the actual time. */
  define<R extends Ref>(kind: string, run: (ref: R, now: number) => void) {
    work.set(kind, run);
    return {
      book(ref: R, due: number): void {
        sql('INSERT INTO jobs VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET due = excluded.due').run(
          kind,
          ref,
          Math.floor(due),
        );
      },
      cancel(ref: R): void {
        sql('DELETE FROM jobs WHERE kind = ? AND ref = ?').run(kind, ref);
      },
    };
  },

  /**
   * `plan` books jobs anew at each start, in case they were booked while the system's clock was wrong. It must leave
   * the work to them, so that a failure concerns one object and not the start.
   */
  planAtStart(plan: () => void): void {
    plans.push(plan);
  },

  start(): void {
    for (const plan of plans) transaction(plan);
    jobs.tick();
  },

  /** Runs what is due. An error, such as a full disk, must not end the server. */
  tick(): void {
    try {
      jobs.runDue();
      reported.delete(ALL);
    } catch (error) {
      reportOnce(ALL, error);
    }
  },

  /**
   * Runs all jobs due by `until` in order, each with the clock at its due time, to catch up after downtime.
   */
  runDue(until = clock.now()): void {
    for (;;) {
      const job = sql('SELECT * FROM jobs WHERE due <= ? ORDER BY due LIMIT 1').get(until) as
        | { kind: string; ref: Ref; due: number }
        | undefined;
      if (!job) return;
      clock.during(job.due * 1000, () => run(job.kind, job.ref, until));
    }
  },
};

const ALL = 'that runs due jobs';

/** The last error of each failing job, which is retried every minute but logged only once. */
const reported = new Map<string, string>();
forgetWithDatabase(() => reported.clear());

function reportOnce(job: string, error: unknown): void {
  if (reported.get(job) === String(error)) return;
  reported.set(job, String(error));
  console.error(`The job ${job} fails and is retried until it succeeds.`, error);
}

function run(kind: string, ref: Ref, until: number): void {
  const job = `${kind} ${ref}`;
  try {
    transaction(() => {
      sql('DELETE FROM jobs WHERE kind = ? AND ref = ?').run(kind, ref);
      work.get(kind)?.(ref as never, until);
    });
    reported.delete(job);
  } catch (error) {
    // Only the enclosing transaction can roll back.
    if (inTransaction()) throw error;
    reportOnce(job, error);
    sql('UPDATE jobs SET due = ? WHERE kind = ? AND ref = ?').run(until + RETRY, kind, ref);
  }
}
