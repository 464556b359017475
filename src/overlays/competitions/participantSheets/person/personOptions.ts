import { CompetitionTeamStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import type { Competition, CompetitionParticipant } from '~/stores/competitions';
import type { Option } from '../OptionRow';
import type { ParticipantSheets, SheetProps } from '../ParticipantSheets';
import { type Person, singlePlayersMatches } from '../rules/facts';
import type { PersonAction } from '../rules/permissions';
import { personName, text } from '../texts';

/** What a section of the person's sheet is given. */
export interface PersonSectionProps extends SheetProps {
  person: Person;
  offered: readonly PersonAction[];
}

/** The actions on the page "Move or remove". */
export const REMOVE_OPTIONS = [
  'moveToFreeAgent',
  'moveToSpectator',
  'inviteToTeam',
  'assignToTeam',
  'removeFromTeam',
  'removeFromPlayers',
  'removeFromSpectators',
  'removeFromCompetition',
] as const satisfies readonly PersonAction[];

export function forfeitOptions(sheets: ParticipantSheets, { member }: Person) {
  const { actions } = sheets;
  const setStatus = (status: CompetitionTeamStatus) => () => {
    sheets.onCloseModal();
    if (member?.team) void actions.setTeamStatus(member.team, status);
  };
  return {
    forfeit: {
      text: i18n.s('CompetitionDetailOverlay:forfeit_player'),
      description: i18n.s('CompetitionDetailOverlay:forfeit_player_description'),
      isDestructive: true,
      action: setStatus(CompetitionTeamStatus.Forfeit),
    },
    unforfeit: {
      text: i18n.s('CompetitionTeamDetailOverlay:unforfeit'),
      action: setStatus(CompetitionTeamStatus.Confirmed),
    },
  } satisfies Partial<Record<PersonAction, Option>>;
}

export function confirmRemoval(
  alert: string,
  participant: CompetitionParticipant,
  remove: () => unknown,
): void {
  stores.services.app.ui.confirm({
    body: text(alert, { name: personName(participant) }),
    yes: i18n.s('common:remove'),
    no: i18n.s('common:dismiss'),
    onConfirm: remove,
  });
}

export const wouldLoseResults = (competition: Competition, participant: CompetitionParticipant): boolean =>
  singlePlayersMatches(competition, participant).some(({ scores }) => scores.some((set) => set.isEntered));

/** Acts at once, unless played results would be lost. */
export function guardResults(
  competition: Competition,
  participant: CompetitionParticipant,
  remove: () => unknown,
): void {
  if (wouldLoseResults(competition, participant)) confirmRemoval('remove_results_alert', participant, remove);
  else void remove();
}
