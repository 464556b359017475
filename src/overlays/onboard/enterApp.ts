import stores from '~/stores';

/** Goes on after a step: to the next one that is still open, or else into the app. */
export async function enterApp(): Promise<void> {
  const { app } = stores.services;
  await app.onboard();
  if (stores.states.user.onboarded) await app.main();
}
