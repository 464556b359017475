/*
 * The discussion pane of a club: the list of posts, a floating write button for those who may
 * post, and a chooser for the kind of post. The button opens the chooser, and picking an option
 * closes it and hands the club and the content type to writeClubPost. Whether the chooser is open
 * is local state, so it is lost when the pane unmounts.
 */
import { ContentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { safeBottomSpace } from '~/common/scaling';
import {
  Colors,
  FloatingButton,
  Modal,
  scale,
  SvgIcon,
  Text,
  Touchable,
  TransitionTypes,
} from '~/components/ui';
import { writeClubPost } from '../clubActions';
import type { ClubPaneProps } from '../ClubPage';
import { ClubDiscussion } from './ClubDiscussion';

/**
 * Labels are translation keys, resolved at render so that they follow the current language. The
 * type is also the React key, so each type may appear once.
 */
const OPTIONS = [
  {
    type: ContentType.Announcement,
    icon: 'ico-speaker',
    label: 'Forum:post_announcement',
    isForAdmins: true,
  },
  {
    type: ContentType.Question,
    icon: 'ico-question-circle',
    label: 'Forum:post_question',
    isForAdmins: false,
  },
] as const;

export const ClubDetailDiscussion = observer(({ page, group }: ClubPaneProps) => {
  const [isChoosing, setChoosing] = useState(false);
  const close = () => setChoosing(false);
  // Closing comes first, so the chooser does not stay open whatever writeClubPost goes on to do.
  const write = (type: ContentType) => {
    close();
    writeClubPost(group, type);
  };
  // A club admin gets both options. Anybody else who may post gets just the question, and still
  // goes through the chooser.
  const options = OPTIONS.filter(({ isForAdmins }) => !isForAdmins || group.isUserAdmin);
  return (
    <View style={styles.pane}>
      {/* Somebody who is let in while the pane is open needs the posts loaded, which the list does on mount. */}
      <ClubDiscussion key={`${group.isUserInGroup} ${group.visibility}`} page={page} group={group} />
      {group.mayPost && (
        <FloatingButton
          icon="ico-write"
          label={i18n.s('groups:write_post')}
          onPress={() => setChoosing(true)}
        />
      )}
      <Modal
        isVisible={isChoosing}
        label={i18n.s('groups:write_post')}
        onRequestClose={close}
        showCancel={false}
        animationIn={TransitionTypes.FADE_IN}
        animationOut={TransitionTypes.FADE_OUT}
        style={styles.options}
      >
        {options.map(({ type, icon, label }) => (
          <Touchable key={type} style={styles.option} onPress={() => write(type)}>
            <SvgIcon name={icon} size={18} color={Colors.BLUE} />
            <Text size={14} weight={700}>
              {i18n.s(label)}
            </Text>
          </Touchable>
        ))}
        <FloatingButton
          icon="ico-cancel"
          label={i18n.s('common:close')}
          onPress={close}
          style={styles.close}
        />
      </Modal>
    </View>
  );
});

/**
 * An option's corner radius of 23 is half its minimum height of 46, which gives fully round ends;
 * change the two together. The bottom padding adds safeBottomSpace so that the options clear the
 * device's lower edge.
 */
const styles = StyleSheet.create({
  pane: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  options: {
    justifyContent: 'flex-end',
    alignItems: 'flex-end',
    gap: scale(10),
    paddingRight: scale(16),
    paddingBottom: safeBottomSpace + scale(86),
  },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: scale(46),
    paddingHorizontal: scale(18),
    borderRadius: scale(23),
    backgroundColor: Colors.WHITE,
  },
  close: { backgroundColor: Colors.DARKGRAY, boxShadow: 'none' },
});
