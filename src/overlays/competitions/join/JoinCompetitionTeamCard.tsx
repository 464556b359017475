import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import {
  type Face,
  OverlappingParticipantsSharedComponent,
} from '~/components/meets/OverlappingParticipantsSharedComponent';
import {
  Button,
  Colors,
  cardStyle,
  IconButton,
  scale,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { openTeam } from '../detail/links';
import { TeamPicture } from '../team/TeamPicture';
import type { JoinModel } from './JoinModel';
import { type CardAction, isInvitation, ownMembership, teamCardView } from './rules';

interface Props {
  model: JoinModel;
  team: CompetitionTeam;
}

/** Open places are drawn while the row stays this short. */
const ROW_LENGTH = 4;

const openPlaces = (length: number) =>
  Array.from({ length }, (_, id): Face => ({ id, referenceType: 'empty-slot' }));

export const JoinCompetitionTeamCard = observer(({ model, team }: Props) => {
  const { competition } = model;
  const { action, faces, vacancy } = teamCardView(competition, team);
  const places = [...faces, ...openPlaces(Math.min(vacancy?.num ?? 0, ROW_LENGTH - faces.length))];
  return (
    <View style={[cardStyle, styles.card, { backgroundColor: team.statusColor }]}>
      <Touchable onPress={() => openTeam(competition.id, team.id)} style={styles.body}>
        <TeamPicture team={team} size={64} />
        <View style={styles.text}>
          <Text type="item" numberOfLines={1}>
            {team.name}
          </Text>
          {places.length > 0 && (
            <View aria-hidden style={styles.faces}>
              <OverlappingParticipantsSharedComponent
                participants={places}
                isHideRoster={competition.isHideRoster && competition.userTeam !== team}
              />
            </View>
          )}
          {vacancy && (
            <Text size={12} weight={700} color={Colors.BLUE}>
              {i18n.s(
                vacancy.kind === 'needed'
                  ? 'CompetitionDetailParticipantsComponent:need_more'
                  : 'CompetitionDetailParticipantsComponent:open_more',
                { num: vacancy.num },
              )}
            </Text>
          )}
        </View>
      </Touchable>
      <Action model={model} team={team} action={action} />
      {isInvitation(ownMembership(competition, team)) && (
        <IconButton
          icon="ico-more"
          label={`${i18n.s('common:more')}: ${team.name}`}
          onPress={() => model.openMenu(team)}
          style={styles.more}
        />
      )}
    </View>
  );
});

const Action = observer(({ model, team, action }: Props & { action: CardAction }) => {
  if (action === 'full' || action === 'declined')
    return (
      <Text size={12} weight={700} color={Colors.DARKRED}>
        {i18n.s(action === 'full' ? 'common:full' : 'JoinCompetitionOverlay:declined')}
      </Text>
    );
  const { text, run } = {
    join: { text: 'common:join', run: () => model.requestToJoin(team) },
    accept: { text: 'common:accept', run: () => model.accept(team) },
    requested: { text: 'meets:requested', run: () => model.cancelRequest(team) },
  }[action];
  return (
    <Button
      size="xs"
      type={action === 'requested' ? 'gray' : 'blue-stroke'}
      label={i18n.s(text)}
      aria-label={`${i18n.s(text)}: ${team.name}`}
      isBusy={model.busyTeamIds.has(team.id)}
      onPress={run}
    />
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    marginHorizontal: scale(12),
    marginBottom: verticalScale(10),
    padding: scale(8),
    paddingRight: scale(12),
  },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  text: { flex: 1 },
  faces: { marginVertical: verticalScale(-4) },
  more: { marginRight: scale(-10), marginLeft: scale(-4) },
});
