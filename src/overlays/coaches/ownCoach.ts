import { CoachStatus } from 'contract';
import { nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import stores from '~/stores';
import { editableCopy } from '~/stores/base';
import type { Coach } from '~/stores/coaches';

export const coachDetailUri = (coachId: number) => `/overlays/coaches/coach-detail/${coachId}`;

/** Look it up at every use: reloading the user replaces these objects. */
export const ownCoach = (coachId: number): Coach | undefined =>
  stores.states.user.coaches.find(({ id }) => id === coachId);

/** The profile may have been created on another device, so a missing one reloads the user. */
export const ownCoachLoader = (coachId: number) =>
  new Loader<Coach>({
    load: async () => (ownCoach(coachId) ? nothingToSend() : stores.services.user.loadUser()),
    cached: () => ownCoach(coachId),
  });

/** Saves use a copy, so that the cached profile changes only once the server confirms. */
export const changedCoach = (coach: Coach, changes: Partial<Coach>): Coach =>
  Object.assign(editableCopy(coach), changes);

export const isActive = ({ status }: Coach): boolean => status === CoachStatus.Active;

/** Shows or hides the profile. Resolves to whether it worked. */
export async function switchCoachStatus(coach: Coach): Promise<boolean> {
  const { app, coaches, players } = stores.services;
  const wasActive = isActive(coach);
  const status = wasActive ? CoachStatus.Inactive : CoachStatus.Active;
  const { isSuccess } = await coaches.coach.saveCoach(changedCoach(coach, { status }));
  if (!isSuccess) return false;
  // The whistle on the user's sport card follows the status.
  void players.buildSportProfile(coach.userId, coach.sportId);
  app.ui.indicate(
    i18n.s(wasActive ? 'CoachDetailOverlay:profile_deactivated' : 'CoachDetailOverlay:profile_activated'),
  );
  return true;
}

export const confirmCoachDeletion = (onConfirm: () => unknown): void =>
  stores.services.app.ui.confirm({
    title: i18n.s('CoachDetailOverlay:coach_deleted_alert_title'),
    no: i18n.s('common:maybe_not'),
    yes: i18n.s('common:delete'),
    onConfirm,
  });
