import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { CompetitionTeamConfirmSwitchComponent } from '../../team/CompetitionTeamConfirmSwitchComponent';
import { CompetitionTeamStatusComponent } from '../../team/CompetitionTeamStatusComponent';
import { PaidChoice } from '../../team/PaidChoice';
import { OptionBlock } from '../OptionRow';
import type { PersonSectionProps } from './personOptions';

/** The status and the paid mark of a single player's team of one. */
export const SinglePlayerStatus = observer(({ sheets, competition, person, offered }: PersonSectionProps) => {
  const team = person.member?.team;
  if (!competition.isSinglePlayer || !team) return null;
  const { actions } = sheets;
  return (
    <OptionBlock>
      {offered.includes('teamStatus') ? (
        <CompetitionTeamConfirmSwitchComponent
          isConfirmed={team.isConfirmed}
          onChange={(status) => sheets.change(() => actions.setTeamStatus(team, status))}
        />
      ) : (
        <CompetitionTeamStatusComponent status={team.status} />
      )}
      {offered.includes('teamPaid') && (
        <PaidChoice
          value={team.isPaid}
          onChange={(mark) => sheets.change(() => actions.setTeamPaid(team, mark))}
          style={styles.marks}
        />
      )}
    </OptionBlock>
  );
});

const styles = StyleSheet.create({ marks: { justifyContent: 'center' } });
