import { CompetitionResultType } from 'contract';
import { type Competition, CompetitionDrawFormat } from '~/stores/competitions';
import { drawFormatOf } from '~/stores/competitions/drawFormats';

export const CompetitionEndedPopupType = {
  Admin: 'admin',
  FirstPlace: 'first-place',
  SecondPlace: 'second-place',
  ThirdPlace: 'third-place',
} as const;
export type CompetitionEndedPopupType =
  (typeof CompetitionEndedPopupType)[keyof typeof CompetitionEndedPopupType];

/** Null for everybody who is neither an admin nor on the podium. */
export function endedPopupType({
  drawFormat,
  results,
  isUserAdmin,
  userTeam,
}: Competition): CompetitionEndedPopupType | null {
  const { Standings, Bracket } = CompetitionResultType;
  const wanted = drawFormatOf(drawFormat) === CompetitionDrawFormat.RoundRobin ? Standings : Bracket;
  const result = results.find(({ type }) => type === wanted);
  if (!result) return null;
  if (isUserAdmin) return CompetitionEndedPopupType.Admin;
  if (!userTeam) return null;
  if (userTeam.id === result.firstTeamId) return CompetitionEndedPopupType.FirstPlace;
  if (userTeam.id === result.secondTeamId) return CompetitionEndedPopupType.SecondPlace;
  return [result.thirdTeamId, result.coThirdTeamId].includes(userTeam.id)
    ? CompetitionEndedPopupType.ThirdPlace
    : null;
}
