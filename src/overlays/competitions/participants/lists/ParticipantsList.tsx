import { CompetitionTeamStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, FlashList, scale } from '~/components/ui';
import { CardGrid } from '../cards/CardGrid';
import { CompetitionFreeAgentCard } from '../cards/CompetitionFreeAgentCard';
import { EntryRow } from '../cards/EntryRow';
import { GridCell } from '../cards/GridCell';
import type { ParticipantsModel } from '../ParticipantsModel';
import { RecruitLine } from '../yourTeam/RecruitLine';
import { TeamOfferCard } from '../yourTeam/TeamOfferCard';
import { CompetitionParticipantsEmptyState } from './CompetitionParticipantsEmptyState';
import { ListHeader } from './ListHeader';
import type { Row } from './rows';
import { PoolTitle, SectionTitle, StaffTitle } from './titles';

interface Props {
  model: ParticipantsModel;
  isRefreshing: boolean;
  onRefresh: () => void;
}

const TEAM_TINTS: Partial<Record<CompetitionTeamStatus, string>> = {
  [CompetitionTeamStatus.Confirmed]: '#F4FCF8',
  [CompetitionTeamStatus.Pending]: '#FFFCF3',
};

function backgroundOf({ competition, list, rows }: ParticipantsModel): string {
  const { userTeam } = competition;
  if (!rows.length) return Colors.PALEYELLOW;
  if (list === 'your_team' && userTeam) return TEAM_TINTS[userTeam.status] ?? Colors.WHITE;
  return rows.some(({ type }) => type === 'cards') ? Colors.WHITE : Colors.LIGHTBLUE;
}

function renderRow(model: ParticipantsModel, row: Row) {
  switch (row.type) {
    case 'title':
      return <SectionTitle text={row.text} />;
    case 'staffTitle':
      return <StaffTitle competition={model.competition} text={row.text} hasMenu={row.hasMenu} />;
    case 'poolTitle':
      return <PoolTitle competition={model.competition} group={row.group} count={row.count} />;
    case 'cards':
      return (
        <CardGrid>
          {row.cells.map((cell, index) => (
            <GridCell key={'participant' in cell ? cell.participant.id : index} model={model} cell={cell} />
          ))}
        </CardGrid>
      );
    case 'entry':
      return <EntryRow model={model} team={row.team} isFirst={row.isFirst} isLast={row.isLast} />;
    case 'freeAgent':
      return <CompetitionFreeAgentCard model={model} participant={row.participant} />;
    default:
      return <TeamOfferCard key={row.member.id} model={model} team={row.team} member={row.member} />;
  }
}

/** The selected list. Only the rows in view are mounted. */
export const ParticipantsList = observer(({ model, isRefreshing, onRefresh }: Props) => (
  <View testID="participants-list" style={[styles.list, { backgroundColor: backgroundOf(model) }]}>
    <FlashList
      key={model.list}
      data={model.rows}
      renderItem={({ item }) => renderRow(model, item)}
      keyExtractor={({ key }) => key}
      getItemType={({ type }) => type}
      refreshing={isRefreshing}
      onRefresh={onRefresh}
      ListHeaderComponent={<ListHeader model={model} />}
      ListEmptyComponent={
        <CompetitionParticipantsEmptyState competition={model.competition} list={model.list} />
      }
      ListFooterComponent={
        <View style={styles.end}>
          {model.list === 'your_team' && <RecruitLine competition={model.competition} />}
        </View>
      }
    />
  </View>
));

const styles = StyleSheet.create({
  list: { flex: 1 },
  // Keeps the last row clear of the chat button.
  end: { paddingBottom: scale(72) },
});
