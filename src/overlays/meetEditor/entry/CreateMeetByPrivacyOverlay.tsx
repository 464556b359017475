/*
 * Shows a popup with a row for each kind of meet that the user can create and a link to the
 * tutorial. Rows and link go through the same method, which opens the next overlay and closes this
 * one. The club row depends on the user's groups in the shared state, and the other two are shown
 * regardless.
 */
import { MeetPrivacy } from 'contract';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { PopupCard } from '~/components/pages/PopupCard';
import { BaseStyles, LinkButton, scale, Text, TransitionConfig, TransitionTypes } from '~/components/ui';
import { IconRow } from '../IconRow';

/**
 * The key does three jobs: it identifies the row, names the translations of its title and note,
 * and marks the club row for the filter in the template. `as const` keeps the icons as literal
 * types, as IconRow requires.
 */
const KINDS = [
  { key: 'club_meet', icon: 'ico-people', uri: '/overlays/upsert-club-activity/meet' },
  { key: 'public_meet', icon: 'ico-globe', uri: `/overlays/create-meet-with-privacy/${MeetPrivacy.Public}` },
  { key: 'private_meet', icon: 'ico-lock', uri: `/overlays/create-meet-with-privacy/${MeetPrivacy.Private}` },
] as const;

/** Offers a club, a public or a private meet. */
export default class CreateMeetByPrivacyOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);

  /**
   * Both calls start without waiting for each other, so the popup leaves while the next overlay
   * comes in.
   */
  private open(uri: string): void {
    void this.stores.services.navigation.post(uri);
    void this.close();
  }

  override template() {
    const title = i18n.s('common:createMeet');
    // One group in which the user can create a meet is enough to offer the club row.
    const hasClub = this.stores.states.groups.groups.some((club) => club.canUserCreateMeet);
    return (
      <PopupCard label={title} onClose={this.close}>
        <View style={styles.content}>
          <View style={styles.header}>
            <Text size={18} weight={800} role="heading" style={BaseStyles.flex1}>
              {title}
            </Text>
            <LinkButton
              label={i18n.s('common:learn_more')}
              onPress={() => this.open('/overlays/help/tutorials/manage-meet')}
            />
          </View>
          {KINDS.filter(({ key }) => hasClub || key !== 'club_meet').map(({ key, icon, uri }) => (
            <IconRow
              key={key}
              hasArrow
              icon={icon}
              title={i18n.s(`CreateMeetOptionsOverlay:${key}`)}
              note={i18n.s(`CreateMeetOptionsOverlay:${key}.description`)}
              onPress={() => this.open(uri)}
            />
          ))}
        </View>
      </PopupCard>
    );
  }
}

const styles = StyleSheet.create({
  // The rows' dividers run from edge to edge of the card.
  content: { margin: -scale(20) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: scale(16),
    paddingVertical: scale(8),
  },
});
