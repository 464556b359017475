/*
 * Lists the clubs that the user may host with and keeps a pending choice until the user confirms
 * it. `init` seeds the choice from the current draft, each press on a card runs it through
 * `choose`, and the arrow button hands it on. It then goes into the competition draft, to the
 * route's callback as a `MeetGroup`, or into the path and data of a new meet's page. The route
 * alone decides which of these applies, through `isCompetition` and `isFirstStep`.
 */
import { CompetitionReferenceType, GroupCreateMeetPermission, GroupType, GroupUserStatus } from 'contract';
import { observableRef, runInAction } from 'mobx';
import { FlatList, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { CircularRightArrowButton, OverlayHeader, SvgIcon, Text } from '~/components/ui';
import { CompetitionReference } from '~/stores/competitions';
import type { Group } from '~/stores/groups';
import { MeetGroup } from '~/stores/meets';
import { choose, type ClubChoice, withoutDeleted } from './clubChoice';
import { UpsertClubActivityClubCard } from './UpsertClubActivityClubCard';

/** For an activity that has not been saved yet. */
const NEW = '-1';

/**
 * A `context` of "competition" selects the competition flow, and any other value is handled as a
 * meet.
 */
interface RouteData {
  context: string;
  contextId?: string;
}

/**
 * Chooses the club that hosts a meet or a competition, and the member tags that it is for. It edits the draft
 * of the editor beneath; without an editor, the choice starts a new meet.
 */
export default class UpsertClubActivityOverlay extends BaseOverlay<RouteData> {
  /**
   * Null means that nothing is chosen. Only a replaced object is noticed, so a change must assign
   * a new choice, as `choose` returns, and not edit `tags` in place.
   */
  @observableRef accessor groupSelected: ClubChoice | null = null;

  private get isCompetition(): boolean {
    return this.route.data.context === 'competition';
  }

  /**
   * When opened from a new meet's privacy page there is no editor beneath, so any leftover draft is ignored.
   */
  private get isFirstStep(): boolean {
    // All three tests are needed: a competition is written to its draft, and a `contextId` or a
    // callback means that an editor is waiting for the result.
    return !this.isCompetition && !this.route.data.contextId && !this.route.callback;
  }

  /** The activity's current club, with the tags that it is limited to. */
  private get current(): ClubChoice | null {
    if (this.isFirstStep) return null;
    const { competitions, meets } = this.stores.states;
    // A draft meet can hold several groups, but only the first one counts as the current club
    // here.
    const link = this.isCompetition
      ? competitions.draftCompetition?.groupReference
      : meets.draftMeet?.groups[0];
    // The two kinds of link name their parts differently: a `MeetGroup` has `group` and
    // `groupTagIds`, a competition's reference has `reference` and `tags`. The lines below bring
    // both to one shape.
    const group = link instanceof MeetGroup ? link.group : link?.reference;
    if (!group) return null;
    // Missing tags become an empty list, which stands for the whole club.
    return { id: group.id, tags: (link instanceof MeetGroup ? link.groupTagIds : link?.tags) ?? [] };
  }

  /** A saved activity stays with its club. */
  get groups(): readonly Group[] {
    const { current } = this;
    // With club 7 in the draft and a `contextId` of "42", only club 7 can be listed. With "-1", or
    // with no current club, each standard club that may host is listed.
    const isBound = current !== null && this.route.data.contextId !== NEW;
    return this.stores.states.groups.groups.filter(
      (group) =>
        group.type === GroupType.Standard && this.mayHost(group) && (!isBound || group.id === current.id),
    );
  }

  /**
   * Admins may host both kinds of activity. Members may host meets only, and only where the club's
   * permission is `AdminMember`, so for a competition the list holds just the clubs that the user
   * administers.
   */
  private mayHost({ createMeetPermission, userStatus }: Group): boolean {
    if (userStatus === GroupUserStatus.Admin) return true;
    const { AdminMember } = GroupCreateMeetPermission;
    return (
      !this.isCompetition && userStatus === GroupUserStatus.Member && createMeetPermission === AdminMember
    );
  }

  override async init(): Promise<void> {
    const { current } = this;
    const tags = current ? this.stores.states.groups.getByGroupId(current.id)?.tags : undefined;
    // If the club is not found, its tag list counts as empty. A choice limited to tags then
    // becomes null, while a choice of the whole club stays as it is.
    this.groupSelected = current && withoutDeleted(current, tags?.map(({ groupTagId }) => groupTagId) ?? []);
  }

  /**
   * Only one club can be held at a time: a press on another club's card replaces the choice, tags
   * included.
   */
  readonly onSelect = (clubId: number, tagId: string): void => {
    this.groupSelected = choose(this.groupSelected, clubId, tagId);
  };

  readonly onAdd = (): void => {
    const { groupSelected: choice } = this;
    if (!choice) return;
    // Only this branch navigates: the club goes into the path and the tags travel as data. The
    // other two hand the choice to what is already open.
    if (this.isFirstStep) {
      const data = { groupTagIds: choice.tags };
      void this.stores.services.navigation.post(`/overlays/create-meet/group/${choice.id}`, data);
    } else if (this.isCompetition) this.giveToCompetition(choice);
    else this.giveToMeet(choice);
    // All three branches end here; only a missing choice leaves the overlay open.
    void this.close();
  };

  private giveToCompetition({ id, tags }: ClubChoice): void {
    const { states } = this.stores;
    // The tags travel as one comma-separated string, so `['a', 'b']` becomes "a,b".
    const reference = new CompetitionReference(states, {
      reference_type: CompetitionReferenceType.Group,
      reference_id: id,
      sub_reference: tags.join(),
    });
    // The whole list is replaced, which leaves this club as the draft's only reference. Without a
    // draft, nothing is written.
    runInAction(() => {
      const { draftCompetition } = states.competitions;
      if (draftCompetition) draftCompetition.references = [reference];
    });
  }

  /** A new meet without a sport gets its club's sport. */
  private giveToMeet({ id, tags }: ClubChoice): void {
    const { states } = this.stores;
    const { draftMeet } = states.meets;
    // Without a draft the method ends here, so the callback is not called either.
    if (!draftMeet) return;
    const sport = states.groups.getByGroupId(id)?.sport;
    // Only a meet without an id is filled in, and `||=` keeps what is already set. For a club
    // whose sport is 4 with first format 9, an empty draft gets 4 and 9, while a draft with sport
    // 2 and format 5 keeps both. A sport without formats gives format 0.
    runInAction(() => {
      if (draftMeet.id || !sport) return;
      draftMeet.sportId ||= sport.id;
      draftMeet.sportFormatId ||= sport.formats[0]?.id ?? 0;
    });
    // This runs after the action, so the receiver already sees the sport that was filled in. The
    // draft's groups are not touched here; the new group reaches the editor through this call
    // alone.
    this.route.callback?.(new MeetGroup(states, { groupId: id, groupTagIds: tags }));
  }

  /**
   * `extraData` tells the list that its rows depend on the choice as well as on `data`; without
   * it, a press could leave the cards unchanged. The arrow also needs a list that is not empty,
   * because `init` can set a choice even when no club qualifies.
   */
  override template() {
    const { groups, groupSelected } = this;
    return (
      <View style={styles.page}>
        <OverlayHeader title={i18n.s('UpsertMeetOverlay:choose_club')} showBackButton onBack={this.close} />
        {groups.length ? (
          <FlatList
            data={groups}
            extraData={groupSelected}
            keyExtractor={({ id }) => String(id)}
            renderItem={({ item }) => (
              <UpsertClubActivityClubCard
                club={item}
                selected={groupSelected?.id === item.id ? groupSelected : null}
                onSelect={this.onSelect}
              />
            )}
            contentContainerStyle={styles.list}
          />
        ) : (
          <NoClub />
        )}
        {groupSelected && groups.length > 0 && (
          <CircularRightArrowButton style={styles.next} onPress={this.onAdd} />
        )}
      </View>
    );
  }
}

const NoClub = () => (
  <View style={styles.empty}>
    <View style={styles.disc}>
      <SvgIcon name="ico-people" size={32} color={Colors.DARKGRAY} />
    </View>
    <Text type="section" align="center" role="heading">
      {i18n.s('UpsertMeetOverlay:no_club_title')}
    </Text>
    <Text type="body" align="center" color={Colors.DARKGRAY}>
      {i18n.s('UpsertMeetOverlay:no_club_note')}
    </Text>
  </View>
);

/**
 * The arrow floats over the list, so the list's bottom padding lets the last card scroll clear of
 * it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  list: { gap: verticalScale(12), padding: scale(12), paddingBottom: verticalScale(80) + safeBottomSpace },
  next: { position: 'absolute', right: scale(16), bottom: safeBottomSpace + verticalScale(16) },
  empty: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(6),
    padding: scale(32),
  },
  disc: {
    width: scale(72),
    height: scale(72),
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: verticalScale(6),
    borderRadius: scale(36),
    backgroundColor: Colors.WHITEGRAY,
  },
});
