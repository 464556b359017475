/*
 * Renders a club's about pane as a column: key figures, the description, and last either a prompt
 * to claim the club or its admins. The sections share one observable group and keep no state of
 * their own, so a change in the store redraws those that read it. Being an admin of the club swaps
 * the actions on offer: the link to edit the description appears, and the link to message the
 * admins goes.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { openPlayer } from '~/components/players/openPlayer';
import { BaseStyles, Card, Colors, scale, SectionTitle, Text, verticalScale } from '~/components/ui';
import { Hyperlink } from '~/components/ui/links/Hyperlink';
import stores from '~/stores';
import type { Group } from '~/stores/groups';
import { clubAdmins } from '../clubActions';
import type { ClubPaneProps } from '../ClubPage';
import { FaceRow, FACES_PER_ROW, FaceTile, MemberMark } from '../shared/FaceTile';
import { TextLink } from '../shared/TextLink';
import { ClubHomeMetrics } from './ClubHomeMetrics';

/**
 * Discards what the navigation service returns, so press handlers can call this as a plain
 * statement without awaiting it.
 */
const post = (uri: string, data?: object) => void stores.services.navigation.post(uri, data);

/**
 * An empty description counts as a missing one: the grey placeholder shows, and an admin's link
 * reads as adding instead of editing. The current text travels with the route.
 */
const ClubHomeDescription = observer(({ group }: { group: Group }) => {
  const { id, description } = group;
  return (
    <Card style={styles.description}>
      {description ? (
        <Hyperlink text={description} />
      ) : (
        <Text type="body" italics color={Colors.DARKGRAY}>
          {i18n.s('groups:no_group_description')}
        </Text>
      )}
      {group.isUserAdmin && (
        <TextLink
          label={i18n.s(description ? 'common:edit' : 'groups:add_description')}
          onPress={() => post(`/overlays/groups/manage-group-description/${id}`, { description })}
          style={BaseStyles.alignSelfLeft}
        />
      )}
    </Card>
  );
});

/**
 * Not an observer, unlike its siblings, because it reads nothing but the id of the group. Wrap it
 * in observer before showing a field that can change while the pane is open.
 */
const ClubHomeClaimClub = ({ group }: { group: Group }) => (
  <View style={BaseStyles.px24}>
    <Text type="body" color={Colors.DARKGRAY} align="center">
      {i18n.s('groups:club_information_by_zumaro')}
    </Text>
    <View style={styles.claim}>
      <Text type="note">{i18n.s('groups:are_you_owner')}</Text>
      <TextLink
        label={i18n.s('groups:take_over')}
        onPress={() => post(`/overlays/groups/claim-club-ownership/${group.id}`)}
      />
    </View>
  </View>
);

const ClubHomeAdmins = observer(({ group }: { group: Group }) => {
  const admins = clubAdmins(group);
  // Addresses exactly the admins drawn below, since both come from the same filtered array, and
  // passes the club along as the reference.
  const message = () =>
    void stores.services.players.ui.onChatOrganizers(
      admins.map(({ userId }) => userId),
      'groups:cant_message_admins',
      { reference_type: 'group', reference_id: group.id },
    );
  // Without admins the heading goes too, and with it a message link that would have no recipients.
  if (!admins.length) return null;
  return (
    <View>
      <SectionTitle title={i18n.s('groups:admins')}>
        {!group.isUserAdmin && <TextLink label={i18n.s('groups:message_admins')} onPress={message} />}
      </SectionTitle>
      {chunk(admins, FACES_PER_ROW).map((row) => (
        <FaceRow key={row[0]!.userId} items={row}>
          {({ userId }) => (
            <FaceTile userId={userId} mark={<MemberMark kind="admin" />} onPress={() => openPlayer(userId)} />
          )}
        </FaceRow>
      ))}
    </View>
  );
});

/**
 * The external flag alone decides the last section, so an external club shows the claim prompt
 * even if some of its users are marked as admins.
 */
export const ClubAbout = observer(({ page, group }: ClubPaneProps) => (
  <View style={styles.about}>
    <ClubHomeMetrics page={page} group={group} />
    <ClubHomeDescription group={group} />
    {group.isExternal ? <ClubHomeClaimClub group={group} /> : <ClubHomeAdmins group={group} />}
  </View>
));

const styles = StyleSheet.create({
  about: { gap: scale(12), paddingTop: scale(12), paddingBottom: verticalScale(32) },
  description: { marginHorizontal: scale(12), padding: scale(14) },
  claim: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: scale(6),
  },
});
