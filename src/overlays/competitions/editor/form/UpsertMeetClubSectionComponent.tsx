/*
 * Shows one of three states for the club of a competition: an offer to add one, nothing while the
 * reference has no club object, or the club with its chosen tags. Adding and changing happen on
 * another overlay, which is reached by first putting the draft in the competitions store and then
 * navigating. Removing is done here, by taking the reference out of the draft.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { HostingClub } from '~/components/activityForm';
import { countLabel } from '~/components/activityForm/countLabel';
import { BaseStyles, Colors, FieldError, LinkButton, scale, SectionTitle, Text } from '~/components/ui';
import stores from '~/stores';
import type { CompetitionEditor } from '../CompetitionEditor';

/** The hosting club and the member tags that the competition is for. */
export const UpsertMeetClubSectionComponent = observer(
  ({ editor: { draft } }: { editor: CompetitionEditor }) => {
    const { groupReference: reference, referenceGroup: club } = draft;
    const onPostUpsertClub = () => {
      // The route carries only an id, so the draft with its unsaved edits is put in the store
      // before the navigation starts.
      stores.states.competitions.draftCompetition = draft;
      // A draft without an id goes into the path as -1.
      void stores.services.navigation.post(`/overlays/upsert-club-activity/competition/${draft.id || -1}`);
    };

    if (!reference)
      return (
        <View style={[styles.header, styles.offer]}>
          <Text size={14} style={BaseStyles.flex1}>
            {i18n.s('UpsertCompetitionOverlay:create_club_competition_title')}
          </Text>
          <LinkButton label={i18n.s('UpsertMeetOverlay:add_club')} onPress={onPostUpsertClub} />
        </View>
      );
    // The reference exists but its club object does not, so there are no name, tags or counts to
    // show.
    if (!club) return null;

    // Goes through the club's own tags, so the chips follow the club's order and a referenced tag
    // that the club lacks gets no chip. With tags 1 and 2 referenced and 1 and 3 in the club, only
    // 1 remains.
    const tags = club.tags.filter(({ groupTagId }) => reference.tags.includes(groupTagId));
    // An empty tag list in the reference stands for the whole club, so one chip with the member
    // count is shown.
    const chips = reference.tags.length
      ? tags.map(({ tag, counts }) => countLabel(tag, counts.users))
      : [countLabel(i18n.s('common:all'), club.counts.members)];
    // Lost tags bring back the change button, which is otherwise hidden once the reference has an
    // id, and add the error below the club.
    const hasLostTags = club.hasDeleted(reference.tags);
    return (
      <View style={styles.section}>
        <SectionTitle title={i18n.s('groups:group')}>
          {(!reference.id || hasLostTags) && (
            <LinkButton label={i18n.s('common:change')} onPress={onPostUpsertClub} />
          )}
        </SectionTitle>
        <HostingClub club={club} tags={chips} style={styles.club} />
        {hasLostTags && (
          <View style={styles.error}>
            <FieldError error={i18n.s('groups:tags_deleted')} />
          </View>
        )}
        <LinkButton
          label={i18n.s('UpsertMeetOverlay:remove_club')}
          color={Colors.RED}
          onPress={() => (draft.references = draft.references.filter((other) => other !== reference))}
          style={styles.remove}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  section: { borderBottomWidth: scale(6), borderBottomColor: Colors.LIGHTBLUE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: scale(8),
    minHeight: 44,
    paddingHorizontal: scale(16),
  },
  offer: { paddingVertical: scale(3), backgroundColor: Colors.PALEYELLOW },
  club: { marginHorizontal: scale(12), borderWidth: 1, borderColor: Colors.WHITEGRAY },
  error: { marginTop: scale(8), marginHorizontal: scale(16) },
  remove: { alignSelf: 'flex-start', marginHorizontal: scale(16) },
});
