import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { LinkButton, PersonCell } from '~/components/activityForm';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { BaseStyles, Colors, FlashList, scale, Text, TileGrid, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { RoleSelection } from './RoleSelection';

interface CellProps {
  selection: RoleSelection;
  onPress: (userId: number) => void;
}

/** Observes only its own person's roles, so that a change re-renders one cell. */
export const CandidateCell = observer(({ selection, userId, onPress }: CellProps & { userId: number }) => {
  const roles = selection.roles.get(userId);
  const onRemove = roles && !selection.isCreator(userId) ? selection.remove : undefined;
  return (
    <PersonCell
      userId={userId}
      isHost={roles?.isHost}
      isCoach={roles?.isCoach}
      onPress={onPress}
      onRemove={onRemove}
    />
  );
});

const heading = (title: string) => (
  <Text type="groupLabel" role="heading" style={styles.heading}>
    {title}
  </Text>
);

interface GridProps extends CellProps {
  adminIds: readonly number[];
  memberIds: readonly number[];
  /** Follows the members: their loading, failed or empty state. */
  footer?: React.ReactElement;
}

export const CandidateGrid = ({ adminIds, memberIds, footer, ...cell }: GridProps) => (
  <TileGrid
    columns={4}
    sections={[
      { key: 'admins', header: heading(i18n.s('groups:admins')), items: adminIds },
      { key: 'members', header: heading(i18n.s('groups:members')), items: memberIds },
    ]}
    keyOf={(userId) => userId}
    renderTile={(userId) => <CandidateCell userId={userId} {...cell} />}
    footer={footer}
  />
);

interface ResultsProps {
  search: string;
  userIds: readonly number[];
  onPress: (userId: number) => void;
}

export function SearchResults({ search, userIds, onPress }: ResultsProps) {
  if (!userIds.length)
    return (
      <View style={styles.notFound}>
        <Text type="body" align="center">
          {`${i18n.s('UpsertScheduleParticipantsOverlay:empty_text_before')} ${search}${i18n.s('UpsertScheduleParticipantsOverlay:empty_text_after')}`}
        </Text>
        <LinkButton
          label={i18n.s('UpsertScheduleParticipantsOverlay:invite_to_zumaro', { name: search })}
          onPress={() => stores.services.players.onInviteFriend()}
        />
      </View>
    );
  return (
    <FlashList
      data={userIds}
      keyExtractor={String}
      keyboardShouldPersistTaps="handled"
      renderItem={({ item }) => <ResultRow userId={item} onPress={onPress} />}
    />
  );
}

const ResultRow = observer(({ userId, onPress }: { userId: number; onPress: (userId: number) => void }) => (
  <Touchable onPress={() => onPress(userId)} style={styles.row}>
    <View aria-hidden>
      <PlayerAvatar userId={userId} size={44} disabled />
    </View>
    <Text type="item" numberOfLines={2} style={BaseStyles.flex1}>
      {stores.states.players.getByUserId(userId)?.name}
    </Text>
  </Touchable>
));

const styles = StyleSheet.create({
  heading: { paddingHorizontal: scale(16), paddingVertical: scale(8), backgroundColor: Colors.WHITE },
  notFound: { alignItems: 'center', padding: scale(24) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingVertical: scale(8),
  },
});
