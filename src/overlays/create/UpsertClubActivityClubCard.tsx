/*
 * Draws one club as a selectable card: a press area with its details, then a row of pills for all
 * members and for each active tag. The card holds no selection itself. A press reports the club id
 * and a tag id to the parent, which works out the new choice and passes it back as `selected`. The
 * border, the tick and the chosen pills are all derived from that one prop.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors, SPORT_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getCurrentTimestamp, getMoment } from '~/common/time';
import { ClubAvatar } from '~/components/clubs/ClubAvatar';
import { memberCount } from '~/components/clubs/memberCount';
import { levelName } from '~/components/sports/sportNames';
import { cardStyle, ChoicePill, SvgIcon, Text, Tick, Touchable } from '~/components/ui';
import type { Group } from '~/stores/groups';
import { type ClubChoice, WHOLE_CLUB } from './clubChoice';

interface Props {
  club: Group;
  /** Null while another club, or none, is chosen. */
  selected: ClubChoice | null;
  /**
   * `tagId` is a `groupTagId` or `WHOLE_CLUB`. It names what was pressed, not the resulting
   * choice, so the same call can also undo a choice.
   */
  onSelect: (clubId: number, tagId: string) => void;
}

/** A club that can host, and the tags of its members. */
export const UpsertClubActivityClubCard = observer(({ club, selected, onSelect }: Props) => {
  // Calling `select` while rendering only builds a press handler; `onSelect` runs when that
  // handler is called.
  const select = (tagId: string) => () => onSelect(club.id, tagId);
  // `toSorted` returns a new array, so rendering does not reorder the tags that the club object
  // holds.
  const tags = club.activeTags.toSorted((a, b) => a.order - b.order);
  // Three cases of `selected` must stay apart: null marks nothing, an empty `tags` marks the "all
  // members" pill, and a filled one marks just those tags. With `tags` of `['a']`, the border and
  // the tick show, pill "a" is chosen and "all members" is not.
  return (
    <View style={[cardStyle, styles.card, selected && styles.chosen]}>
      <Touchable
        role="checkbox"
        aria-checked={selected !== null}
        style={styles.club}
        onPress={select(WHOLE_CLUB)}
      >
        <ClubAvatar club={club} />
        <View style={styles.words}>
          <Text type="item">{club.name}</Text>
          <Text type="note">{activityOf(club)}</Text>
          {club.sport && (
            <View style={styles.facts}>
              <SvgIcon name="ico-people" size={13} color={Colors.DARKGRAY} />
              <Text type="note">{memberCount(club)}</Text>
              <SvgIcon name={SPORT_ICON_MAP[club.sport.key]} size={13} color={Colors.DARKGRAY} />
              <Text type="note" style={styles.shrinks}>
                {club.sportLevel ? levelName(club.sport, club.sportLevel) : i18n.s('sports:all_levels')}
              </Text>
            </View>
          )}
        </View>
        {selected && <Tick />}
      </Touchable>
      <View style={styles.tags}>
        <ChoicePill
          isOneOfMany
          label={i18n.s('UpsertClubActivityOverlay:all_members')}
          isChosen={selected !== null && !selected.tags.length}
          onPress={select(WHOLE_CLUB)}
        />
        {tags.map(({ groupTagId, tag }) => (
          <ChoicePill
            key={groupTagId}
            isOneOfMany
            label={tag}
            isChosen={selected?.tags.includes(groupTagId) ?? false}
            onPress={select(groupTagId)}
          />
        ))}
      </View>
    </View>
  );
});

function activityOf({ updatedAt }: Group): string {
  // Both values are in seconds. An update 59 seconds ago still counts as active now, and one 60
  // seconds ago gets a relative time instead.
  if (getCurrentTimestamp() - updatedAt < 60) return i18n.s('PlayerCardComponent:active_now');
  return `${i18n.s('common:active')} ${getMoment(updatedAt * 1000).fromNow()}`;
}

/**
 * A card that is not chosen keeps a white border of the same width, so choosing it changes a color
 * and does not shift the content.
 */
const styles = StyleSheet.create({
  card: { padding: scale(14), borderWidth: scale(2), borderColor: Colors.WHITE },
  chosen: { borderColor: Colors.BLUE },
  club: { flexDirection: 'row', gap: scale(12) },
  words: { flex: 1 },
  facts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: scale(5),
    marginTop: verticalScale(2),
  },
  shrinks: { flexShrink: 1 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(8), marginTop: verticalScale(10) },
});
