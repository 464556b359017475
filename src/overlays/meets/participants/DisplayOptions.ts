import { GroupTagVisibility, type MeetParticipantTag, PICKLEBALL_SPORT_ID } from 'contract';
import { action, computedStruct, observable, observableRef } from 'mobx';
import { toggled } from '~/common/utilities';
import type { Meet } from '~/stores/meets';
import { DISPLAY_TAGS, SORT_TYPE, type SortType, VISIBILITY_TYPE, type VisibilityType } from './displayTypes';

const { ShowClubTags, ShowDuprRatings, ShowParticipantTags } = VISIBILITY_TYPE;

/** How the viewer has the participants sorted, and which details their cards show. Nothing of it is stored. */
export class DisplayOptions {
  @observable accessor sortType: SortType = SORT_TYPE.LastConfirmed;
  /** The viewer has sorted the list, or the teams that they made have. */
  isSorted = false;
  @observable accessor modalVisible = false;
  @observable accessor modalType: 'sort' | 'visibility' = 'sort';
  @observableRef private accessor details: readonly VisibilityType[] = [];
  /** Null until the viewer chooses: the participants, the club and their tags may load after the tab. */
  @observableRef private accessor chosenParticipantTags: readonly MeetParticipantTag[] | null = null;
  @observableRef private accessor chosenClubTags: readonly string[] | null = null;
  private readonly meet: Meet;

  constructor(meet: Meet) {
    this.meet = meet;
    if (meet.sportId === PICKLEBALL_SPORT_ID) this.details = [ShowDuprRatings];
  }

  /** A kind of tags is on while at least one of its tags is. */
  @computedStruct get visibility(): readonly VisibilityType[] {
    return [
      ...this.details,
      ...(this.clubTagsVisibility.length ? [ShowClubTags] : []),
      ...(this.participantTagsVisibility.length ? [ShowParticipantTags] : []),
    ];
  }

  /** Hosts see at once who has paid. */
  @computedStruct get participantTagsVisibility(): readonly MeetParticipantTag[] {
    if (this.chosenParticipantTags) return this.chosenParticipantTags;
    const { participants, userParticipant } = this.meet;
    return userParticipant?.isHost && participants.some(({ tags }) => tags.length) ? DISPLAY_TAGS : [];
  }

  @computedStruct get clubTagsVisibility(): readonly string[] {
    if (this.chosenClubTags) return this.chosenClubTags;
    const { groupRef: club, userParticipant } = this.meet;
    const seesAll = userParticipant?.isHost || club?.isUserAdmin;
    const tags = this.clubTags.filter(({ visibility }) => seesAll || visibility === GroupTagVisibility.All);
    return tags.map(({ groupTagId }) => groupTagId);
  }

  get clubTags() {
    return this.meet.groupRef?.activeTags ?? [];
  }

  /** For the keys other than the two kinds of tags. */
  shows(key: VisibilityType): boolean {
    return this.details.includes(key);
  }

  @action open(type: 'sort' | 'visibility'): void {
    this.modalType = type;
    this.modalVisible = true;
  }

  readonly close = (): void => {
    this.modalVisible = false;
  };

  @action onChangeConfirmedSortType(sort: SortType): void {
    this.modalVisible = false;
    this.sortType = sort;
    this.isSorted = true;
    const isByRating = sort === SORT_TYPE.DUPRSingles || sort === SORT_TYPE.DUPRDoubles;
    if (isByRating && !this.shows(ShowDuprRatings)) this.toggleDetail(ShowDuprRatings);
  }

  toggleDetail(key: VisibilityType): void {
    this.details = toggled(this.details, key);
  }

  toggleParticipantTag(tag: MeetParticipantTag): void {
    this.chosenParticipantTags = toggled(this.participantTagsVisibility, tag);
  }

  toggleClubTag(id: string): void {
    this.chosenClubTags = toggled(this.clubTagsVisibility, id);
  }

  readonly onSelectAllParticipantTags = (): void => {
    const areAllOn = this.participantTagsVisibility.length === DISPLAY_TAGS.length;
    this.chosenParticipantTags = areAllOn ? [] : DISPLAY_TAGS;
  };

  readonly onSelectAllClubTags = (): void => {
    const all = this.clubTags.map(({ groupTagId }) => groupTagId);
    this.chosenClubTags = all.every((id) => this.clubTagsVisibility.includes(id)) ? [] : all;
  };

  /** After the viewer has tagged somebody, so that the result is seen. */
  readonly onShowTagsVisibility = (): void => {
    this.chosenParticipantTags = DISPLAY_TAGS;
  };
}
