import { MeetParticipantTag, type MeetParticipantTeam } from 'contract';
import { action, computed, observable, observableRef } from 'mobx';
import i18n from '~/common/i18n';
import { toggled } from '~/common/utilities';
import { sortByAlphabetical } from '~/components/participants';
import type { Meet } from '~/stores/meets';
import { tagName } from '../displayTypes';

const Tag = MeetParticipantTag;
const THREE_DAYS = 3 * 86_400;

/** Attendance tags are offered only once they can be known. */
export function bulkTags(meet: Meet, now: number): MeetParticipantTag[] {
  const hasStarted = now > meet.startDateTime;
  return [
    Tag.Paid,
    Tag.Unpaid,
    Tag.Membership,
    Tag.PunchCard,
    Tag.Guest,
    Tag.Cash,
    Tag.Digital,
    Tag.FeeWaived,
    Tag.Refunded,
    Tag.CheckedIn,
    ...(hasStarted && now <= meet.endDateTime + THREE_DAYS ? [Tag.NoShow] : []),
    ...(hasStarted ? [Tag.Late] : []),
    ...(now > meet.startDateTime - meet.cancellationThreshold ? [Tag.Excused] : []),
  ];
}

/** One tag or one team, and the confirmed participants who are to get it. */
export class BulkSelection {
  @observable accessor tagActive: MeetParticipantTag | null = null;
  @observable accessor teamActive: MeetParticipantTeam | null = null;
  @observableRef private accessor picked: readonly number[] = [];
  private readonly meet: Meet;

  constructor(meet: Meet) {
    this.meet = meet;
  }

  @computed get participants() {
    return sortByAlphabetical(this.meet.approvedParticipants);
  }

  /** The ids of those who have the chosen tag or team already. */
  @computed get existings(): number[] {
    const { tagActive, teamActive } = this;
    return this.participants
      .filter(({ tags, teamId }) =>
        teamActive ? teamId === teamActive : tagActive && tags.includes(tagActive),
      )
      .map(({ id }) => id);
  }

  /** Without those who lost their place while the sheet was open. */
  @computed get playersSelected(): number[] {
    const confirmed = new Set(this.participants.map(({ id }) => id));
    return this.picked.filter((id) => confirmed.has(id));
  }

  /** Null while there is nothing to apply. */
  get applyLabel(): string | null {
    const { tagActive, teamActive } = this;
    const num = this.playersSelected.length;
    if (num && tagActive)
      return i18n.s('MeetDetailParticipantsComponent:tagging_participants', { tag: tagName(tagActive), num });
    if (!num || !teamActive) return null;
    const tag = i18n.s(`teams:${teamActive}`);
    return i18n.s('MeetDetailParticipantsComponent:assigning_team_participants', { tag, num });
  }

  readonly onToggleTag = (tag: MeetParticipantTag): void => this.choose(tag, null);

  readonly onToggleTeam = (team: MeetParticipantTeam): void => this.choose(null, team);

  readonly onSelectParticipant = (id: number): void => {
    this.picked = toggled(this.picked, id);
  };

  @action private choose(tag: MeetParticipantTag | null, team: MeetParticipantTeam | null): void {
    this.tagActive = tag;
    this.teamActive = team;
    const { existings } = this;
    this.picked = this.picked.filter((id) => !existings.includes(id));
  }
}
