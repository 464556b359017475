/*
 * Shows the invitees of the meet being edited, or a plain option to invite people while there are
 * none. The list is read from the editor and redrawn when it changes; the invite overlay is opened
 * from here, and clearing goes through the editor.
 */
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Option } from '~/components/forms';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { Card, Colors, LinkButton, scale, Text } from '~/components/ui';
import stores from '~/stores';
import { countLabel } from '~/components/activityForm/countLabel';
import type { MeetEditor } from './MeetEditor';

/**
 * With 12 invitees nine faces are drawn and the last circle stands for the other 3. With exactly
 * nine there is no such circle.
 */
const MAX_FACES = 9;
const SIZE = 36;

/** The people who get an invitation when the meet is saved. */
export const InviteFriendsMeetComponent = observer(({ editor }: { editor: MeetEditor }) => {
  const { inviteeIds } = editor;
  const title = i18n.s('common:inviteFriendBtn');
  // A meet that isn't saved yet has no id, and -1 takes its place in the path.
  const invite = () =>
    stores.services.navigation.post(`/overlays/invite-friends/upsert-meet/${editor.meet.id || -1}`);

  if (!inviteeIds.length)
    return (
      <Card>
        <Option icon="ico-people" title={title} action={invite} />
      </Card>
    );

  // The row of faces is a larger target for the same action as the "adjust" link. It is therefore
  // kept out of the tab order and isn't exposed as an element of its own, and the avatars are
  // disabled so that a press on a face opens the invite overlay.
  return (
    <Card style={styles.card}>
      <View style={styles.header}>
        <Text type="groupLabel">{countLabel(title, inviteeIds.length)}</Text>
        <LinkButton label={i18n.s('common:adjust')} onPress={invite} />
      </View>
      <Pressable accessible={false} tabIndex={-1} onPress={invite} style={styles.faces}>
        {inviteeIds.slice(0, MAX_FACES).map((userId) => (
          <View key={userId} style={styles.face}>
            <PlayerAvatar userId={userId} size={SIZE} disabled />
          </View>
        ))}
        {inviteeIds.length > MAX_FACES && (
          <View style={styles.face}>
            <Text size={12} weight={700} color={Colors.BLUE}>
              {i18n.s('UpsertMeetOverlay:invite_number_others', { number: inviteeIds.length - MAX_FACES })}
            </Text>
          </View>
        )}
      </Pressable>
      <LinkButton
        label={i18n.s('UpsertMeetOverlay:clear_all')}
        color={Colors.RED}
        onPress={editor.clearInvitees}
        style={styles.clear}
      />
    </Card>
  );
});

/**
 * The negative margin makes each face overlap the one before it, and the white ring of the shadow
 * keeps them apart. The radius is half of SIZE, which makes the circle, so both sizes have to
 * change together.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: scale(14), paddingVertical: scale(4) },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  faces: { flexDirection: 'row' },
  face: {
    width: scale(SIZE),
    height: scale(SIZE),
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: -scale(8),
    borderRadius: scale(SIZE / 2),
    backgroundColor: Colors.LIGHTBLUE,
    boxShadow: `0 0 0 ${scale(2)}px ${Colors.WHITE}`,
  },
  clear: { alignSelf: 'flex-start' },
});
