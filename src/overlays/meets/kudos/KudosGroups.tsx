import { observer } from 'mobx-react-lite';
import { SectionList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Text } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import { giversCaption, groupKudos, type Praise } from './groupKudos';

interface Props {
  meet: Meet;
  isRefreshing: boolean;
  onRefresh: () => void;
}

const IN_A_ROW = 4;

const inRows = (all: readonly Praise[]): Praise[][] =>
  Array.from({ length: Math.ceil(all.length / IN_A_ROW) }, (_, row) =>
    all.slice(row * IN_A_ROW, (row + 1) * IN_A_ROW),
  );

/** The praised players, by what they did well. */
export const KudosGroups = observer(({ meet, isRefreshing, onRefresh }: Props) => (
  <SectionList
    sections={groupKudos(meet.kudos, stores.states.user.userId).map(({ dimension, praised }) => ({
      key: dimension.key,
      title: i18n.s(`sports:${meet.sport?.key}.kudo_dimensions.${dimension.key}`),
      data: inRows(praised),
    }))}
    keyExtractor={([first]) => String(first!.userId)}
    renderSectionHeader={({ section }) => (
      <Text type="section" role="heading" style={styles.title}>
        {section.title}
      </Text>
    )}
    renderItem={({ item: row }) => (
      <View style={styles.row}>
        {row.map((praise) => (
          <PraisedPlayer key={praise.userId} praise={praise} />
        ))}
      </View>
    )}
    stickySectionHeadersEnabled={false}
    refreshing={isRefreshing}
    onRefresh={onRefresh}
    contentContainerStyle={styles.content}
  />
));

const PraisedPlayer = observer(({ praise }: { praise: Praise }) => {
  const { players, user } = stores.states;
  const player = players.getByUserId(praise.userId);
  const caption = giversCaption(praise, user.userId, i18n.s('common:you_'));
  return (
    <View style={styles.tile}>
      {player && (
        <PlayerAvatar
          player={player}
          userId={praise.userId}
          size={58}
          imageStyle={user.userId !== null && praise.givers.includes(user.userId) && styles.mine}
        >
          <Text size={12} weight={700} align="center" numberOfLines={2} style={styles.name}>
            {praise.userId === user.userId ? i18n.s('common:you_') : player.name}
          </Text>
          {caption !== '' && (
            <Text size={11} weight={700} align="center" color={Colors.TEAL}>
              {caption}
            </Text>
          )}
        </PlayerAvatar>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  title: { paddingHorizontal: scale(16), paddingTop: verticalScale(12) },
  row: { flexDirection: 'row', paddingHorizontal: scale(4) },
  tile: { width: '25%', alignItems: 'center', paddingTop: verticalScale(10) },
  mine: { boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}, 0 0 0 ${scale(4)}px ${Colors.GREEN}` },
  name: { marginTop: verticalScale(5) },
  content: { paddingBottom: verticalScale(24) },
});
