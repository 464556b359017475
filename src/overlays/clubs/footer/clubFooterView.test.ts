/*
 * Checks the footer's choice against a table of club type, membership status, gate and automatic
 * approval. Each row lists several values per column, and the test builds a club for every
 * combination of them, in public and private form. All clubs of a row must give the same pair of
 * views, which also shows that visibility has no influence.
 */
import { GroupGateType, GroupType, GroupUserStatus, GroupVisibility } from 'contract';
import { clubFooterView, type ClubFooterView } from './clubFooterView';
import { openApp } from '../../../../test/openApp';

const { Admin, Denied, Invited, Member, Request } = GroupUserStatus;
const { AdminGated, MemberGated } = GroupGateType;
const { External, Standard } = GroupType;
const EITHER_GATE = [AdminGated, MemberGated];
const EITHER = [true, false];

/**
 * A null status stands for a user without any membership record. Only the home column may be null,
 * as the members page has a footer in every case.
 */
type Line = [
  type: GroupType,
  statuses: (GroupUserStatus | null)[],
  gates: GroupGateType[],
  autoApprovals: boolean[],
  home: ClubFooterView | null,
  members: ClubFooterView,
];

/**
 * The first row expands to 2 visibilities, 2 statuses, 2 gates and 1 approval setting, so 8 clubs;
 * the External row for 'follow' gives 32.
 */
const TABLE: Line[] = [
  [Standard, [null, Denied], EITHER_GATE, [true], 'join', 'join'],
  [Standard, [null, Denied], EITHER_GATE, [false], 'ask', 'ask'],
  [Standard, [Request], EITHER_GATE, EITHER, 'requested', 'requested'],
  [Standard, [Invited], EITHER_GATE, EITHER, 'invited', 'invited'],
  [Standard, [Member], [AdminGated], EITHER, null, 'share'],
  [Standard, [Member], [MemberGated], EITHER, null, 'shareAndInvite'],
  [Standard, [Admin], EITHER_GATE, EITHER, null, 'shareAndInvite'],
  [External, [null, Denied, Request, Invited], EITHER_GATE, EITHER, 'follow', 'follow'],
  [External, [Member, Admin], EITHER_GATE, EITHER, 'unfollow', 'unfollow'],
];

test.each(TABLE)(
  'type %j, status %j, gate %j, automatic approval %j: %s at home, %s below the members',
  (type, statuses, gates, autoApprovals, home, members) => {
    const { states } = openApp();
    let id = 0;
    for (const visibility of [GroupVisibility.Public, GroupVisibility.Private])
      for (const status of statuses)
        for (const gate_type of gates)
          for (const enable_auto_approval of autoApprovals) {
            const user = status === null ? null : { user_id: states.user.userId, status };
            // Clubs go through the store, so the facts under test are derived from raw fields. A
            // new id each time keeps a club from merging with the one before.
            const [club] = states.groups.merge([
              { id: ++id, type, visibility, gate_type, enable_auto_approval, user },
            ]);
            expect([clubFooterView(club!, 'home'), clubFooterView(club!, 'members')]).toEqual([
              home,
              members,
            ]);
          }
  },
);
