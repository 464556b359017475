import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { clubAudience, HostingClub } from '~/components/activityForm';
import { countLabel } from '~/components/activityForm/countLabel';
import { Colors, FieldError, LinkButton, scale, SectionTitle, Text, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { MeetEditor } from './MeetEditor';

/** The hosting club and the member tags that the meet is for. */
export const UpsertMeetClubSection = observer(({ editor }: { editor: MeetEditor }) => {
  const { meet, isListing } = editor;
  const { groupRef: club, groupTagIds } = meet;
  const chooseClub = () =>
    stores.services.navigation.post(
      `/overlays/upsert-club-activity/meet/${meet.id || -1}`,
      null,
      editor.setClub,
    );

  if (!club)
    return (
      <View style={[styles.band, styles.offer]}>
        <Text size={13}>{i18n.s('UpsertMeetOverlay:create_club_title')}</Text>
        <LinkButton label={i18n.s('UpsertMeetOverlay:add_club')} onPress={chooseClub} />
      </View>
    );

  const tags = club.tags.filter(({ groupTagId }) => groupTagIds.includes(groupTagId));
  return (
    <View style={styles.band}>
      <SectionTitle title={i18n.s('groups:group')} inset={4}>
        <LinkButton label={i18n.s('common:change')} onPress={chooseClub} />
      </SectionTitle>
      <HostingClub club={club} tags={tags.map(({ tag, counts }) => countLabel(tag, counts.users))} />
      {club.hasDeleted(groupTagIds) ? (
        <View style={styles.error}>
          <FieldError error={i18n.s('groups:tags_deleted')} />
        </View>
      ) : (
        <Text type="note" style={styles.note}>
          {clubAudience(groupTagIds.length > 0, isListing)}
        </Text>
      )}
      {!meet.scheduleId && (
        <LinkButton
          label={i18n.s('UpsertMeetOverlay:remove_club')}
          color={Colors.RED}
          onPress={() => editor.setClub(null)}
          style={styles.remove}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  band: {
    marginTop: -scale(12),
    marginHorizontal: -scale(12),
    paddingHorizontal: scale(12),
    backgroundColor: Colors.PALEGREEN,
  },
  offer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: scale(5),
    paddingVertical: scale(4),
  },
  note: { margin: scale(4), marginTop: verticalScale(8), fontStyle: 'italic' },
  error: { margin: scale(4), marginTop: verticalScale(8) },
  remove: { alignSelf: 'center' },
});
