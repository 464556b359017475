/*
 * Lists the tags of the club linked to the invitation's target as checkbox rows. The pane keeps no
 * state: a press calls toggleTag on the invitation, and as an observer the pane redraws from what
 * the invitation then reports.
 */
import { GroupTagVisibility } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Tappable, Text, verticalScale } from '~/components/ui';
import type { Invitation } from '../Invitation';

/** Picks a whole tag of the meet's club. */
export const ClubTagsPane = observer(({ invitation }: { invitation: Invitation }) => {
  const club = invitation.target.clubLink?.group;
  // Admins of the club see all its tags, others only those visible to all. Without a linked club
  // this is undefined and the list stays empty.
  const tags = club?.tags.filter(
    ({ visibility }) => club.isUserAdmin || visibility === GroupTagVisibility.All,
  );
  // With the keyboard open, the first tap on a row already picks it and is not spent on closing
  // the keyboard.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" keyboardDismissMode="on-drag">
      {tags?.map((tag) => {
        const isPicked = invitation.isPicked(tag.groupTagId);
        // Only a count of 1 takes the singular, so an empty tag reads "0 members".
        const members = i18n.s(tag.usersCount === 1 ? 'common:member' : 'common:members').toLowerCase();
        return (
          <Tappable
            key={tag.groupTagId}
            role="checkbox"
            aria-checked={isPicked}
            onPress={() => invitation.toggleTag(tag)}
            style={[styles.row, isPicked && styles.picked]}
          >
            <Text type="item" style={styles.name}>
              {tag.tag}
              <Text size={15} weight={500} color={Colors.DARKGRAY}>{` • ${tag.usersCount} ${members}`}</Text>
            </Text>
            {isPicked && <SvgIcon name="ico-checkmark" size={16} color={Colors.BLUE} />}
          </Tappable>
        );
      })}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: verticalScale(48),
    paddingHorizontal: scale(16),
    borderBottomWidth: 1,
    borderBottomColor: Colors.LIGHTERGRAY,
  },
  picked: { backgroundColor: Colors.PALEBLUE },
  name: { flex: 1 },
});
