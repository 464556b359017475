/*
 * Narrows the competition's participants to those who can be assigned, splits them by role into
 * two sections and shows them in a SheetGrid. A tap passes the participant and the selected team
 * to `actions.assignToTeam`, wrapped in `sheets.closing`. Without a selected team nothing is
 * drawn, and without candidates a note takes the grid's place.
 */
import { CompetitionParticipantRole as Role } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { PlayerTile } from '~/components/players/PlayerTile';
import { Text } from '~/components/ui';
import { OptionBlock } from '../OptionRow';
import type { SheetProps } from '../ParticipantSheets';
import { isAssignable } from '../rules/facts';
import { SheetGrid } from '../SheetGrid';
import { text } from '../texts';

/** The approved free agents and spectators. A tap puts one into the selected team. */
export const CompetitionTeamModalAssignFreeAgentComponent = observer(
  ({ sheets, competition }: SheetProps) => {
    const { teamSelected: team, actions } = sheets;
    if (!team) return null;
    // The test for `reference` is what permits `participant.reference!` in the tile below; keep
    // the two together.
    const people = competition.participants.filter((each) => isAssignable(each) && each.reference);
    // A role with nobody in it is dropped, so its heading does not stand over an empty grid.
    const sections = [
      { title: text('free_agent'), items: people.filter(({ role }) => role === Role.FreeAgent) },
      { title: i18n.s('meets:spectators'), items: people.filter(({ role }) => role === Role.Spectator) },
    ].filter(({ items }) => items.length);
    if (!sections.length)
      return (
        <OptionBlock>
          <Text type="note">{text('free_agent_empty_text')}</Text>
        </OptionBlock>
      );
    return (
      <SheetGrid
        sections={sections}
        renderTile={(participant) => (
          <PlayerTile
            player={participant.reference!}
            onPress={sheets.closing(() => actions.assignToTeam(participant, team))}
          />
        )}
      />
    );
  },
);
