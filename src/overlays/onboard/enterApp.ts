import stores from '~/stores';

/** Continues to the next unfinished onboarding step, or else into the app. */
export async function enterApp(): Promise<void> {
  const { app } = stores.services;
  await app.onboard();
  if (stores.states.user.onboarded) await app.main();
}
