/*
 * Shows the matches as a virtualised list or, for an empty list of ids, a message with the search
 * text and a link to invite a friend. The searching is done by the caller. Rows receive a user id,
 * look up the name themselves and hand the id back when pressed.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { BaseStyles, FlashList, LinkButton, scale, Text, Touchable } from '~/components/ui';
import stores from '~/stores';

interface ResultsProps {
  search: string;
  userIds: readonly number[];
  onPress: (userId: number) => void;
}

/** The members who match a search, or an offer to invite the person who was not found. */
export function CandidateSearchResults({ search, userIds, onPress }: ResultsProps) {
  // An empty list is taken as "not found". The caller therefore has to hold this component back
  // while names are still loading, as ClubPeoplePicker does.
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
      renderItem={({ item }) => <ResultRow userId={item} onPress={onPress} />}
    />
  );
}

/**
 * An observer of its own, so that a name change redraws this row without the list. The avatar is
 * disabled to leave the press to the row, and hidden from screen readers because the name says the
 * same.
 */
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
  notFound: { alignItems: 'center', padding: scale(24) },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingHorizontal: scale(16),
    paddingVertical: scale(8),
  },
});
