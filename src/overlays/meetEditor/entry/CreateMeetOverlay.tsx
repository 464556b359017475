/*
 * Lists the standard clubs in which the user can create a meet, with a link at the end that skips
 * the club. The cards hold no selection of their own: they report presses to this overlay, which
 * keeps one choice of club and tags and passes each card its share. Adding a meet opens the form
 * with that choice, while skipping the club opens the public form and closes this overlay.
 */
import { GroupType, MeetPrivacy } from 'contract';
import { observableRef } from 'mobx';
import { FlatList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { toggled } from '~/common/utilities';
import { BaseOverlay } from '~/components/base';
import {
  Colors,
  LinkButton,
  OverlayLargeHeader,
  scale,
  TransitionConfig,
  TransitionTypes,
  verticalScale,
} from '~/components/ui';
import { HostClubCard, WHOLE_CLUB } from './HostClubCard';

/** Asks which club a new meet is for. It stays open below the form, which closes it after saving. */
export default class CreateMeetOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.SLIDE_IN_UP);
  override transitionOut = new TransitionConfig(TransitionTypes.SLIDE_OUT_DOWN);
  /** Tags are chosen in one club at a time. */
  @observableRef private accessor choice: { clubId: number; tagIds: readonly string[] } | null = null;

  /**
   * A club that isn't the chosen one gets an empty list, so at most one card shows chosen tags.
   */
  private tagIdsOf(clubId: number): readonly string[] {
    return this.choice?.clubId === clubId ? this.choice.tagIds : [];
  }

  /**
   * The whole club and single tags exclude each other: "all" replaces ['a'] with ['all'], and
   * pressing 'a' after that gives ['a']. A press in another club starts from an empty list. The
   * choice is replaced as a whole because a ref observable notices only the assignment.
   */
  private readonly onSelectTag = (clubId: number, tagId: string): void => {
    const chosen = this.tagIdsOf(clubId).filter((id) => id !== WHOLE_CLUB);
    this.choice = { clubId, tagIds: tagId === WHOLE_CLUB ? [WHOLE_CLUB] : toggled(chosen, tagId) };
  };

  /**
   * Makes this club the choice, which clears tags picked in another one. "all" is a marker of this
   * screen and no real tag, so the form gets an empty list for it.
   */
  private readonly onAdd = async (clubId: number): Promise<void> => {
    this.choice = { clubId, tagIds: this.tagIdsOf(clubId) };
    const groupTagIds = this.choice.tagIds.filter((id) => id !== WHOLE_CLUB);
    await this.stores.services.navigation.post(`/overlays/create-meet/group/${clubId}`, { groupTagIds });
    // Set after the form has opened, so that this overlay later goes without an animation of its
    // own when it is closed beneath the form.
    this.transitionOut = new TransitionConfig(TransitionTypes.NONE);
  };

  /**
   * Unlike onAdd, this closes the overlay itself as soon as the navigation call has finished.
   */
  private readonly onPublicMeet = async (): Promise<void> => {
    await this.stores.services.navigation.post(`/overlays/create-meet-with-privacy/${MeetPrivacy.Public}`);
    await this.close();
  };

  override template() {
    // Groups of other types are left out even if the user could create a meet in them.
    const clubs = this.stores.states.groups.groups.filter(
      (club) => club.type === GroupType.Standard && club.canUserCreateMeet,
    );
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('UpsertMeetOverlay:create_meet')}
          subtitle={i18n.s('common:select_club').toUpperCase()}
          showCloseButton
          onClose={this.close}
        />
        <FlatList
          data={clubs}
          extraData={this.choice}
          keyExtractor={({ id }) => String(id)}
          contentContainerStyle={styles.list}
          renderItem={({ item, index }) => (
            <HostClubCard
              club={item}
              index={index}
              tagIds={this.tagIdsOf(item.id)}
              onSelectTag={this.onSelectTag}
              onAdd={this.onAdd}
            />
          )}
          ListFooterComponent={
            <LinkButton
              label={i18n.s('groups:skip_club')}
              size={14}
              onPress={this.onPublicMeet}
              style={styles.skip}
            />
          }
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  list: { gap: verticalScale(12), padding: scale(12), paddingBottom: verticalScale(40) },
  skip: { alignSelf: 'center' },
});
