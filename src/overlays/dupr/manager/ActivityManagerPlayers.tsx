import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Colors, FlashList, scale, SvgIcon, Text, verticalScale } from '~/components/ui';
import type { ActivityManagerModel } from './ActivityManagerModel';
import type { PlayerRow } from './playerRows';

const Rating = ({ kind, value }: { kind: 'singles' | 'doubles'; value: number | null }) => (
  <View
    accessible
    role="img"
    aria-label={`${i18n.s(`matches:${kind}`)}: ${value ?? 'NR'}`}
    style={styles.rating}
  >
    <SvgIcon name={kind === 'singles' ? 'ico-user' : 'ico-people'} size={12} color={Colors.DARKGRAY} />
    <Text size={13} weight={800}>
      {value ?? 'NR'}
    </Text>
  </View>
);

const Row = observer(({ row, model: { ratings } }: { row: PlayerRow; model: ActivityManagerModel }) => {
  const { userId, name, isReserve, isPlusOne, sourceName } = row;
  const rating = isReserve ? undefined : ratings?.get(userId!);
  return (
    <View style={styles.row}>
      <PlayerAvatar userId={userId} size={42} plusOne={isPlusOne} disabled={userId === null} />
      <View style={styles.words}>
        <Text size={14} weight={700} numberOfLines={2}>
          {name || i18n.s('MeetDetailParticipantsComponent:no_name')}
        </Text>
        {rating?.duprId ? <Text type="note" size={11}>{`DUPR ID: ${rating.duprId}`}</Text> : null}
        {isPlusOne && <Text type="note">{i18n.s('meets:user_plus_one', { user: sourceName ?? '' })}</Text>}
      </View>
      {rating?.duprId ? (
        <>
          <Rating kind="singles" value={rating.singles} />
          <Rating kind="doubles" value={rating.doubles} />
        </>
      ) : isReserve ? (
        <Text type="note">{i18n.s('common:ineligible')}</Text>
      ) : (
        // Until the ratings have loaded, nobody is shown as not connected.
        ratings && (
          <View style={styles.chip}>
            <Text size={11} weight={700} color={Colors.DARKRED}>
              {i18n.s('common:not_connected')}
            </Text>
          </View>
        )
      )}
    </View>
  );
});

export const ActivityManagerPlayers = observer(({ model }: { model: ActivityManagerModel }) => (
  <FlashList
    data={model.participants}
    keyExtractor={({ participantId }) => String(participantId)}
    renderItem={({ item }) => <Row row={item} model={model} />}
    ListFooterComponent={
      <Text size={13} weight={700} align="center" color={Colors.DARKRED} style={styles.note}>
        {i18n.s('dupr:dupr_rating_system_update_note')}
      </Text>
    }
  />
));

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    paddingHorizontal: scale(16),
    paddingTop: verticalScale(10),
  },
  words: { flex: 1 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: scale(3) },
  chip: {
    paddingHorizontal: scale(8),
    paddingVertical: scale(3),
    borderRadius: scale(12),
    backgroundColor: Colors.LIGHTRED,
  },
  note: { margin: scale(24) },
});
