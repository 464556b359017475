import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { LinkButton } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { OpenSlot } from '../../participants/cards/CardGrid';
import { CompetitionParticipantCardComponent } from '../../participants/cards/CompetitionParticipantCardComponent';
import { RosterSection } from '../RosterSection';

interface Props {
  competition: Competition;
  onAdd: () => void;
}

/** The players that an organiser has picked for a new team. */
export const DraftMembers = observer(({ competition, onAdd }: Props) => {
  const drafts = competition.draffTeamParticipants;
  const add = { label: i18n.s('UpsertCompetitionTeamOverlay:add_member'), onPress: onAdd };
  return (
    <RosterSection
      title={i18n.s('UpsertCompetitionTeamOverlay:team_members')}
      aside={drafts.length > 0 && <LinkButton {...add} />}
    >
      {drafts.length ? (
        drafts.map((draft) => (
          <CompetitionParticipantCardComponent key={draft.referenceId} participant={draft} />
        ))
      ) : (
        <OpenSlot {...add} />
      )}
    </RosterSection>
  );
});
