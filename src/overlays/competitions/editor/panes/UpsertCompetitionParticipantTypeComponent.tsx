/*
 * Edits the kind of participant and the limits on their number, all in the working copy of
 * `panes`. The kind decides which boxes show: teams have a count and a range of players per team,
 * single players only a count.
 */
import { CompetitionParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import { Text } from '~/components/ui';
import { AdjustNumBox, Segments } from '../../formControls';
import type { PaneValues } from './PaneValues';

/**
 * Taken from the contract's enum, so the values offered here are the ones that `confirm` writes to
 * the draft.
 */
const { SinglePlayer, Team } = CompetitionParticipantType;
/** The server refuses a competition for fewer. */
const FEWEST_ENTRIES = 2;

/**
 * The kind can be chosen only while the draft has no id; after that the segments are gone and the
 * kind stays. Each kind has its own count, so switching back finds the earlier number. The
 * smallest allowed maximum per team is the current minimum, and raising the minimum goes through
 * `onChangeMinPlayerSize`, which lifts the maximum along with it.
 */
export const UpsertCompetitionParticipantTypeComponent = observer(({ panes }: { panes: PaneValues }) => (
  <>
    {!panes.draft.id && (
      <Segments
        label={i18n.s('UpsertCompetitionOverlay:participant_type')}
        options={[
          { value: Team, label: i18n.s('teams:team') },
          { value: SinglePlayer, label: i18n.s('UpsertCompetitionOverlay:single_player') },
        ]}
        value={panes.participantType}
        onChange={(type) => (panes.participantType = type)}
      />
    )}
    {panes.participantType === Team ? (
      <>
        <AdjustNumBox
          label={i18n.s('competitions:max_number_of_teams')}
          min={FEWEST_ENTRIES}
          max={panes.mostEntries}
          value={panes.maxTeamSize}
          onChange={(count) => (panes.maxTeamSize = count)}
        />
        <Text type="groupLabel" role="heading">
          {i18n.s('competitions:number_of_players_per_team')}
        </Text>
        <View>
          <AdjustNumBox
            label={i18n.s('common:min')}
            min={1}
            value={panes.minPlayerSize}
            onChange={panes.onChangeMinPlayerSize}
          />
          <AdjustNumBox
            label={i18n.s('common:max')}
            min={panes.minPlayerSize}
            value={panes.maxPlayerSize}
            onChange={(size) => (panes.maxPlayerSize = size)}
          />
        </View>
      </>
    ) : (
      <AdjustNumBox
        label={i18n.s('competitions:max_number_of_players')}
        min={FEWEST_ENTRIES}
        max={panes.mostEntries}
        value={panes.maxSinglePlayerSize}
        onChange={(count) => (panes.maxSinglePlayerSize = count)}
      />
    )}
  </>
));
