/*
 * Offers the ways to bring a selected person and a team together. For a spectator the team is
 * picked from a list, and the component used fixes whether that assigns or invites; for a free
 * agent the team is already selected and the choice is between the two. All of them end in
 * `place`.
 */
import { observer } from 'mobx-react-lite';
import type { CompetitionTeam } from '~/stores/competitions';
import { OptionRow } from '../OptionRow';
import type { ParticipantSheets, SheetProps } from '../ParticipantSheets';
import { entryName, personName, text } from '../texts';
import { EligibleTeamList } from './EligibleTeamList';

/**
 * `how` is used as a method name on `sheets.actions`, so both actions must take a participant and
 * a team. The result is not awaited: `void` marks the promise as deliberately dropped.
 */
function place(sheets: ParticipantSheets, how: 'assignToTeam' | 'inviteToTeam', team: CompetitionTeam): void {
  sheets.onCloseModal();
  if (sheets.person) void sheets.actions[how](sheets.person.participant, team);
}

export const AssignSpectatorToTeam = (props: SheetProps) => (
  <EligibleTeamList {...props} onSelect={(team) => place(props.sheets, 'assignToTeam', team)} />
);

export const InviteSpectatorToTeam = (props: SheetProps) => (
  <EligibleTeamList {...props} onSelect={(team) => place(props.sheets, 'inviteToTeam', team)} />
);

/** Asks whether the selected free agent is to be invited to the selected team or put into it. */
export const UpsertCompetitionAssignFreeAgentToTeamModalComponent = observer(
  ({ sheets, competition }: SheetProps) => {
    const { person, teamSelected: team } = sheets;
    // Both names are needed for the option texts, so with either selection missing the page stays
    // empty.
    if (!person || !team) return null;
    const names = { userName: personName(person.participant), teamName: entryName(competition, team) };
    return (
      <>
        <OptionRow text={text('invite_to_team', names)} action={() => place(sheets, 'inviteToTeam', team)} />
        <OptionRow text={text('assign_to_team', names)} action={() => place(sheets, 'assignToTeam', team)} />
      </>
    );
  },
);
