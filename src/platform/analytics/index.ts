/**
 * Records screen views, events and the user's public id in one in-memory list, oldest first, which
 * is lost when the app restarts.
 */
export interface AnalyticsEntry {
  at: Date;
  name: string;
  parameters: Record<string, unknown>;
}

const KEPT = 200;
const entries: AnalyticsEntry[] = [];

function keep(name: string, parameters: Record<string, unknown>): void {
  entries.push({ at: new Date(), name, parameters });
  // The 201st entry pushes out the first.
  if (entries.length > KEPT) entries.shift();
}

/** No external service is connected. The latest entries are kept for the developer tools. */
export const analytics = {
  logScreenView: (screen_class: string, screen_name: string) =>
    keep('screen_view', { screen_name, screen_class }),
  logEvent: (name: string, parameters: Record<string, unknown> = {}) => keep(name, parameters),
  setUser: (publicId: string) => keep('user', { publicId }),
  // This is the live array, not a copy, so later events show up in it.
  entries: (): readonly AnalyticsEntry[] => entries,
};
