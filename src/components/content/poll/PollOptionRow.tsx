import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, scale, Tappable, Text, Tick, Touchable, VisuallyHidden } from '~/components/ui';
import stores from '~/stores';
import type { ContentPollOption } from '~/stores/content';
import { AvatarStack } from '../AvatarStack';
import { pollStyles } from './pollStyles';

interface Props {
  option: ContentPollOption;
  /** How many people voted in the whole poll. */
  voters: number;
  onVote: (option: ContentPollOption) => void;
  onRemove: (option: ContentPollOption) => void;
}

/** One option of a post's poll, with its share of the voters as a bar. */
export const PollOptionRow = observer(({ option, voters, onVote, onRemove }: Props) => {
  const { answer, isSelected, userIds } = option;
  const isOwn = option.createdBy === stores.states.user.userId;
  return (
    <View style={styles.row}>
      <View style={[pollStyles.box, styles.fill, isSelected && pollStyles.activeBox]}>
        <View style={[styles.share, { width: `${voters ? (100 * userIds.length) / voters : 0}%` }]} />
        <Tappable
          role="checkbox"
          aria-checked={isSelected}
          onPress={() => onVote(option)}
          style={[styles.row, styles.fill]}
        >
          {isSelected ? <Tick style={styles.tick} /> : <View style={pollStyles.circle} />}
          <View style={pollStyles.answer}>
            {isOwn && (
              <Text type="note" size={10.5}>
                {i18n.s('common:added_by_you')}
              </Text>
            )}
            <Text size={14}>{answer}</Text>
          </View>
        </Tappable>
        {userIds.length > 0 && (
          <Touchable
            onPress={() => stores.services.navigation.post('/overlays/poll-voter', { option })}
            style={styles.voters}
          >
            <VisuallyHidden>{`${answer}: ${i18n.s('common:x_votes', { x: userIds.length })}`}</VisuallyHidden>
            <AvatarStack ids={userIds} size={22} />
          </Touchable>
        )}
      </View>
      {isOwn && (
        <IconButton
          icon="ico-cancel"
          size={16}
          color={Colors.DARKGRAY}
          label={`${i18n.s('common:remove')}: ${answer}`}
          onPress={() => onRemove(option)}
          style={styles.remove}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
  share: { position: 'absolute', top: 0, bottom: 0, left: 0, backgroundColor: '#C1EFD4' },
  tick: { marginHorizontal: scale(10) },
  voters: { paddingRight: scale(8) },
  remove: { marginRight: scale(-12) },
});
