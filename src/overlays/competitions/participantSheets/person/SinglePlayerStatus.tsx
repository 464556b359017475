import { CompetitionTeamIsPaid } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { CompetitionTeamConfirmSwitchComponent } from '~/components/competitions/CompetitionTeamConfirmSwitchComponent';
import { CompetitionTeamStatusComponent } from '~/components/competitions/CompetitionTeamStatusComponent';
import { ChoicePill, scale } from '~/components/ui';
import { OptionBlock } from '../OptionRow';
import type { PersonSectionProps } from './personOptions';

const MARKS = [
  [CompetitionTeamIsPaid.Paid, 'common:paid'],
  [CompetitionTeamIsPaid.Unpaid, 'common:unpaid'],
] as const;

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
          onChange={(status) => sheets.submit(() => actions.setTeamStatus(team, status))}
        />
      ) : (
        <CompetitionTeamStatusComponent status={team.status} />
      )}
      {offered.includes('teamPaid') && (
        <View style={styles.marks}>
          {MARKS.map(([mark, label]) => (
            <ChoicePill
              key={mark}
              isOneOfMany
              label={i18n.s(label)}
              isChosen={team.isPaid === mark}
              onPress={() =>
                sheets.submit(() =>
                  actions.setTeamPaid(team, team.isPaid === mark ? CompetitionTeamIsPaid.NA : mark),
                )
              }
            />
          ))}
        </View>
      )}
    </OptionBlock>
  );
});

const styles = StyleSheet.create({
  marks: { flexDirection: 'row', justifyContent: 'center', gap: scale(8) },
});
