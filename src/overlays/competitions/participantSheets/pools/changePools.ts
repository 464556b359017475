import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import type { ParticipantSheets } from '../ParticipantSheets';
import { text } from '../texts';

type Pools = Readonly<Record<string, string | null>>;

/** Teams that no longer share a pool lose their match, with its time. */
function clearsTimes(competition: Competition, pools: Pools): boolean {
  const poolOf = (id: string | null) => (id! in pools ? pools[id!] : competition.getTeam(id)?.group);
  return competition.matches.some(({ group, startDateTime, team1Id, team2Id }) => {
    const pool = poolOf(team1Id);
    return group !== null && startDateTime !== null && (!pool || pool !== poolOf(team2Id));
  });
}

/** Saves the pools of these teams, and asks first if that costs organizers the times that they have planned. */
export function changePools(
  sheets: ParticipantSheets,
  competition: Competition,
  pools: Pools,
  save: () => Promise<boolean>,
): void {
  if (!clearsTimes(competition, pools)) return void sheets.submit(save);
  sheets.closing(() =>
    stores.services.app.ui.confirm({
      body: text('clear_times_alert'),
      yes: i18n.s('matches:clear'),
      onConfirm: save,
    }),
  )();
}
