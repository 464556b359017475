import { MeetParticipantStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors, type IconName } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import { copyText } from '~/platform/clipboard';
import stores from '~/stores';
import { hasOtherHosts, type Meet } from '~/stores/meets';
import { Band } from '~/components/details/Band';

const { Requested, Spectator } = MeetParticipantStatus;

/** Only users connected to the meet may contact its hosts. */
function mayContactHosts(meet: Meet): boolean {
  const { isInClub, userParticipant: own } = meet;
  if (!hasOtherHosts(meet)) return false;
  if (!own) return isInClub;
  return own.isHost || own.isCoach || (own.status !== Requested && own.status !== Spectator);
}

async function copyNotes({ notes }: Meet) {
  await copyText(notes);
  stores.services.app.ui.indicate(i18n.s('MeetDetailOverlay:notes_copied'));
}

const editNotes = ({ id }: Meet) => void stores.services.navigation.post(`/overlays/upsert-note/meet/${id}`);

const onShowNotesOption = (meet: Meet) =>
  stores.services.app.ui.showActionSheet({
    title: meet.name,
    options: [
      {
        icon: 'ico-copy',
        text: i18n.s('MeetDetailOverlay:copy_notes'),
        action: () => void copyNotes(meet),
      },
      ...(meet.userParticipant?.isHost
        ? ([
            {
              icon: 'ico-pen',
              text: i18n.s('MeetDetailOverlay:edit_notes'),
              action: () => editNotes(meet),
            },
          ] as const)
        : []),
    ],
  });

/** The hosts' notes, and a button to contact them. */
export const MeetNotes = observer(({ meet }: { meet: Meet }) => {
  const isHost = meet.userParticipant?.isHost;
  const mayAsk = mayContactHosts(meet);
  if (!meet.notes && !isHost && !mayAsk) return null;
  return (
    <Band>
      <View style={styles.head}>
        {(meet.notes !== '' || isHost) && (
          <Text type="item" role="heading" style={styles.title}>
            {i18n.s('common:notes')}
          </Text>
        )}
        {mayAsk && (
          <HeadLink
            icon="ico-chat"
            label={i18n.s(isHost ? 'MeetDetailOverlay:message_cohosts' : 'MeetDetailOverlay:message_host')}
            onPress={() => stores.services.meets.meet.onChatHosts(meet.id)}
          />
        )}
        {isHost && (
          <HeadLink
            icon="ico-pen"
            label={i18n.s(meet.notes ? 'MeetDetailOverlay:edit_notes' : 'MeetDetailOverlay:add_notes')}
            onPress={() => editNotes(meet)}
          />
        )}
      </View>
      {meet.notes !== '' && (
        // Not a button, so that screen readers still find the links in the text.
        <Pressable
          accessible={false}
          tabIndex={-1}
          onPress={() => onShowNotesOption(meet)}
          style={styles.notes}
        >
          <Hyperlink text={meet.notes} />
        </Pressable>
      )}
    </Band>
  );
});

const HeadLink = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Touchable onPress={onPress} style={styles.link}>
    <SvgIcon name={icon} size={14} color={Colors.BLUE} />
    <Text size={13} weight={700} color={Colors.BLUE}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: scale(10) },
  title: { flexGrow: 1 },
  link: { flexDirection: 'row', alignItems: 'center', gap: scale(5), minHeight: scale(24) },
  notes: { marginTop: verticalScale(4) },
});
