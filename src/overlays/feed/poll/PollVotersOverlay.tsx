/*
 * Shows the answer of one poll option, its number of votes and the people behind them in a bottom
 * sheet. All of it comes from the option in the route data, so the count and the rows are drawn
 * from the same userIds array. Each id is handed to Voter, which finds the name and picture by
 * itself.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { nameOfUser } from '~/components/content/post/byline';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { scale, Text } from '~/components/ui';
import { BaseBottomSheet, BottomSheetFlatList, BottomSheetUI } from '~/components/ui/sheets';
import type { ContentPollOption } from '~/stores/content';

const SNAP_POINTS = ['40%', '90%'];

/** Who voted for one option of a poll. */
export default class PollVotersOverlay extends BaseBottomSheet<{ option: ContentPollOption }> {
  override template() {
    const { answer, userIds } = this.route.data.option;
    return (
      <BottomSheetUI bare snapPoints={SNAP_POINTS} onClose={this.close}>
        <View style={styles.header}>
          <Text type="section" role="heading" numberOfLines={3}>
            {answer}
          </Text>
          <Text type="note">{i18n.s('common:x_votes', { x: userIds.length })}</Text>
        </View>
        <BottomSheetFlatList
          data={userIds}
          numColumns={2}
          keyExtractor={String}
          renderItem={({ item }: { item: number }) => <Voter userId={item} />}
          contentContainerStyle={styles.list}
        />
      </BottomSheetUI>
    );
  }
}

/**
 * Voter is a separate observer, so a change in observable data read while it renders, such as in
 * nameOfUser, redraws this one entry without the whole sheet.
 */
const Voter = observer(({ userId }: { userId: number }) => (
  <View style={styles.voter}>
    <PlayerAvatar userId={userId} size={40} />
    <Text size={13} weight={700} numberOfLines={2} style={styles.name}>
      {nameOfUser(userId)}
    </Text>
  </View>
));

/**
 * The voter width of 50% goes with the two columns of the list. With an odd number of voters, the
 * last one still takes half a row.
 */
const styles = StyleSheet.create({
  header: { gap: scale(4), paddingTop: scale(22), paddingBottom: scale(6), paddingHorizontal: scale(16) },
  list: { paddingHorizontal: scale(16), paddingBottom: scale(24) },
  voter: {
    width: '50%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: scale(6),
  },
  name: { flex: 1, paddingRight: scale(6) },
});
