import { ContentType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { GroupAvatar } from '~/components/clubs/GroupAvatar';
import { Band } from '~/components/details/Band';
import { ClubTags } from '~/components/details/ClubTags';
import { Button, Colors, IconButton, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import { copyText } from '~/platform/clipboard';
import stores from '~/stores';
import type { ActionSheetOption } from '~/stores/app';
import type { Competition } from '~/stores/competitions';
import type { CompetitionPage } from '../CompetitionPage';

interface Props {
  competition: Competition;
}

export const ClubSection = observer(({ competition: { groupReference } }: Props) => {
  const club = groupReference?.reference;
  if (!club) return null;
  return (
    <Band>
      <Touchable
        onPress={() => void stores.services.navigation.post(`/overlays/clubs/${groupReference.referenceId}`)}
        style={styles.row}
      >
        <GroupAvatar imageUrl={club.imageUrl} sportId={club.sportId} size="sm" />
        <Text type="item" numberOfLines={2} style={styles.grows}>
          {club.name}
        </Text>
        <SvgIcon name="ico-arrow-right" size={14} color={Colors.DARKGRAY} />
      </Touchable>
      <ClubTags
        club={club}
        tagIds={groupReference.tags}
        hasCounts={club.isUserInGroup}
        chipColor={Colors.LIGHTBLUE}
      />
    </Band>
  );
});

const editNotes = ({ id }: Competition) =>
  void stores.services.navigation.post(`/overlays/upsert-note/competition/${id}`);

function showNotesMenu(competition: Competition) {
  const { ui } = stores.services.app;
  const copy = async () => {
    await copyText(competition.notes ?? '');
    ui.indicate(i18n.s('MeetDetailOverlay:notes_copied'));
  };
  const options: ActionSheetOption[] = [
    { icon: 'ico-copy', text: i18n.s('MeetDetailOverlay:copy_notes'), action: () => void copy() },
  ];
  if (competition.isUserAdmin)
    options.push({
      icon: 'ico-pen',
      text: i18n.s('MeetDetailOverlay:edit_notes'),
      action: () => editNotes(competition),
    });
  ui.showActionSheet({ title: competition.name, options });
}

export const NotesSection = observer(({ competition }: Props) => {
  const { notes, isUserAdmin, isOver } = competition;
  if (!notes && (!isUserAdmin || isOver)) return null;
  const title = i18n.s('common:notes');
  return (
    <Band>
      <View style={styles.row}>
        <Text type="section" role="heading" style={styles.grows}>
          {title}
        </Text>
        {notes ? (
          <IconButton
            icon="ico-more"
            label={`${title}: ${i18n.s('common:more')}`}
            onPress={() => showNotesMenu(competition)}
            style={styles.flush}
          />
        ) : (
          <Button
            size="xs"
            type="blue-stroke"
            label={i18n.s('MeetDetailOverlay:add_notes')}
            onPress={() => editNotes(competition)}
          />
        )}
      </View>
      {notes ? <Hyperlink text={notes} /> : null}
    </Band>
  );
});

export const AnnouncementPrompt = ({ page }: { page: CompetitionPage }) => (
  <Band>
    <Button
      size="sm"
      type="blue-stroke"
      iconLeft="ico-speaker"
      label={i18n.s('CompetitionDetailOverlay:post_announcement')}
      onPress={() => page.writePost(ContentType.Announcement)}
    />
  </Band>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  grows: { flex: 1 },
  flush: { marginRight: scale(-10), marginVertical: scale(-6) },
});
