import { randomUUID } from 'node:crypto';
import {
  ChannelType,
  ContentChannelType,
  GroupType,
  GroupUserStatus,
  GroupVisibility,
  MeetParticipantStatus,
  MeetParticipantType,
  MeetPrivacy,
} from '../../contract/index.ts';
import { createCompetition } from '../api/competitions';
import { PICKLEBALL } from '../api/kudos';
import type { ApiUser } from '../api/user';

const PLACE = { community_id: 4, sport_id: PICKLEBALL };
export const inHours = (hours: number) => Math.floor(Date.now() / 1000) + hours * 3600;

/** Creates what one row needs. Everything is private unless the row says otherwise, so access is tested too. */
export class Scene {
  /**
   * @param name The name or text of whatever the row creates. No other row uses it.
   * @param reader Who gets the notification or the link.
   * @param other Who causes or shares it.
   * @param newcomer Creates an account that a row may close.
   */
  constructor(
    readonly name: string,
    readonly reader: ApiUser,
    readonly other: ApiUser,
    readonly newcomer: () => Promise<ApiUser>,
  ) {}

  /** Somebody who is in charge of what `prepare` creates closes their account. */
  async closedAccount(prepare: (leaver: ApiUser) => Promise<unknown>) {
    const leaver = await this.newcomer();
    await prepare(leaver);
    await leaver.send('DELETE', `/users/${leaver.id}`);
  }

  meet(host: ApiUser, fields?: object) {
    const meet = { name: this.name, start_datetime: inHours(5), duration: 3600, num_players: 4 };
    return host.send('POST', '/meets', { ...meet, ...PLACE, privacy: MeetPrivacy.Private, ...fields });
  }

  /** `by` sets the status of `user` in a meet. */
  answer(meet: { id: number }, by: ApiUser, user: ApiUser, status: MeetParticipantStatus, more?: object) {
    const entry = { ref_type: MeetParticipantType.User, ref_id: user.id, status, ...more };
    return by.send('POST', `/meets/${meet.id}/participants`, entry);
  }

  /** A meet that the reader plays in. */
  async joinedMeet(fields?: object, host = this.other) {
    const meet = await this.meet(host, fields);
    await this.answer(meet, host, this.reader, MeetParticipantStatus.Invited);
    await this.answer(meet, this.reader, this.reader, MeetParticipantStatus.Approved);
    return meet;
  }

  /** Changed plans are reported a little later, all together. */
  settle() {
    return this.other.send('PUT', '/dev/clock', { by: 130 });
  }

  club(admin: ApiUser, fields?: object) {
    const club = { name: this.name, type: GroupType.Standard, visibility: GroupVisibility.Private };
    return admin.send('POST', '/groups', { ...club, ...PLACE, enable_auto_approval: false, ...fields });
  }

  /** `by` sets the status of `user` in a club. */
  membership(club: { id: number }, by: ApiUser, user: ApiUser, status: GroupUserStatus) {
    return by.send('PUT', `/groups/${club.id}/users/${user.id}`, { status });
  }

  /** A club that the reader is a member of. */
  async joinedClub(admin = this.other, name = `Club ${randomUUID().slice(0, 8)}`) {
    const club = await this.club(admin, { name });
    await this.membership(club, admin, this.reader, GroupUserStatus.Invited);
    await this.membership(club, this.reader, this.reader, GroupUserStatus.Member);
    return club;
  }

  /** A post in a club that both are in. */
  async post(author: ApiUser, fields?: object) {
    const source_channel = { type: ContentChannelType.Group, group_id: (await this.joinedClub()).id };
    return author.send('POST', '/content', { title: this.name, source_channel, ...fields });
  }

  /** A public competition with two teams. */
  competition(admin: ApiUser, { fields, ...options }: Parameters<typeof createCompetition>[1] = {}) {
    return createCompetition(admin, { teams: 2, ...options, fields: { name: this.name, ...fields } });
  }

  /** A competition in which the reader is the captain of Team 1. */
  enteredCompetition(state?: 'started' | 'ended' | 'cancelled', more?: object) {
    return this.competition(this.other, { state, players: [[this.reader]], ...more });
  }

  directChat() {
    const users = [{ user_id: this.reader.id }];
    return this.other.send('POST', '/channels', { id: randomUUID(), type: ChannelType.None, users });
  }

  async chatOf(type: ChannelType, { id }: { id: number }) {
    return (await this.other.send('GET', `/channels/by-reference?type=${type}&ids=${id}`))[0];
  }

  writeIn(chat: { id: string }) {
    const message = { type_id: 1, content: `Hello from ${this.name}`, attachments: [] };
    return this.other.send('POST', `/channels/${chat.id}/messages`, message);
  }
}

/** Where a notification or a link leads. */
export interface Destination {
  /** The pattern of the top page, exactly as in the route table. */
  route: string;
  /** A text of that page, which shows only once it has its data. By default the scene's name. */
  text?: string | RegExp;
  /** A tab that must be selected. An unknown tab in a URI would silently fall back to the first. */
  tab?: RegExp;
}

export const ROUTES = {
  meet: '/overlays/meet-detail/:meetId(/:tab)',
  meetByCode: '/overlays/meet-detail/by-ref/:meetRefId',
  club: '/overlays/clubs/:groupId',
  clubPane: '/overlays/clubs/:groupId/detail/:pane',
  competition: '/overlays/competitions/competition-detail/:competitionId(/:tab)(/:subtab)',
  post: '/overlays/content-detail/:contentId(/:panel)',
  chat: '/overlays/chats/:channel_id',
  player: '/overlays/players/:userId',
  reviews: '/overlays/view-player-review/:userId(/:type)',
  award: '/overlays/street-creds/award-showcase/:awardId',
};
