/*
 * Seeds the chats around Ida: a group of organisers, a talk with her doubles partner, and the
 * chats of two clubs. The first two are gathered and scheduled right away. The club talks are
 * planned inside `world.at` callbacks, because their speakers are picked from the members that the
 * club has at that moment, and the club's chat has to be found before anyone talks in it.
 */
import { ChannelAttachmentType, ChannelType, type Id } from '../../../contract/index.ts';
import { membersOf } from '../../groups/index.ts';
import { Known } from '../../groups/seed/clubs.ts';
import { crowdOf, DAY, HOUR, Sports } from '../../meets/seed/gathering.ts';
import type { Person, World } from '../../world/World.ts';
import { findChat, gather, talk } from './talk.ts';

const MINUTE = 60;

/** Her doubles partner, her club, and the people with whom she runs the ladder. */
export function idasChats(world: World): void {
  const [ida, marcus, omar] = [world.person('ida'), world.person('marcus'), world.person('omar')];
  // Uses the local time of Ida's community, not of Linh's, to keep messages out of the night.
  const hoursAgo = (hours: number) => world.daytime(ida.community, world.now - hours * HOUR);

  gather(world, 'organisers', world.now - 9 * DAY, [marcus, omar, ida], 'Wednesday ladder crew');
  talk(world, 'organisers', hoursAgo(5), 11 * MINUTE, [
    { by: marcus, text: 'Courts 1 to 4 are ours from six on Wednesday' },
    { by: ida, text: 'I can take the sign-in table' },
    { by: omar, text: 'Balls are in my trunk. So is the good speaker' },
    { by: ida, text: 'Please leave the speaker in the trunk' },
  ]);

  // Takes the first of the crowd, which must not be empty.
  const partner = crowdOf(world, ida.community, Sports.pickleball, world.now - 20 * DAY)[0]!;
  // A function, so the competition is recalled only when the line that shows it is built and not
  // while the chats are being planned.
  const cup = () => ({
    type_id: ChannelAttachmentType.Competition,
    reference: world.recall<string>('competition harbor'),
  });
  gather(world, 'partner', world.now - 12 * DAY, [ida, partner]);
  // Eleven days ago, a day after the two were brought together.
  talk(world, 'partner', hoursAgo(11 * 24), 7 * MINUTE, [
    { by: ida, text: 'Want to play this one with me?', shows: cup },
    { by: partner, text: 'Only if I get the left side' },
    { by: ida, text: 'Deal. I will sign us up' },
  ]);
  talk(world, 'partner', hoursAgo(0.75), 3 * MINUTE, [
    {
      by: partner,
      text: 'I watched our last match again. We lose every point where we both go for the middle',
    },
    { by: partner, text: 'Half an hour of drills before the ladder on Wednesday?' },
  ]);

  const from = hoursAgo(27);
  // Five lines, 6 minutes apart, take 24 minutes from 27 hours ago, so they are over before Ida,
  // Marcus and Omar mark their chats as read 20 hours ago.
  world.at(from, async () => {
    const club = world.recall<Id>(`club ${Known.memberGated}`);
    const members = membersOf(club);
    // People with a `key` are the named characters, such as Ida and Omar, whose lines are assigned
    // by hand. The two others must be members of the club, and the cast relies on there being at
    // least two.
    const [one, two] = world.people.filter(({ id, key }) => !key && members.includes(id)) as [Person, Person];
    await findChat(world, 'echo park', omar, ChannelType.Group, club);
    talk(world, 'echo park', from, 6 * MINUTE, [
      { by: omar, text: 'The city has repainted both courts. The lines are straight now' },
      { by: one, text: 'There goes my home advantage' },
      { by: two, text: 'Did they fix the net on court 2 as well?' },
      { by: omar, text: 'New net, new crank', answers: 1 },
      { by: ida, text: 'Then I am out of excuses. See you all there' },
    ]);
  });

  const twoDaysAgo = hoursAgo(50);
  // The same steps as for the club above, with Marcus as the one who finds the chat. `twoDaysAgo`
  // serves both as the time of this callback and as the start of the talk, so no line is planned
  // for a moment before it.
  world.at(twoDaysAgo, async () => {
    const club = world.recall<Id>(`club ${Known.beach}`);
    const members = membersOf(club);
    const [one, two] = world.people.filter(({ id, key }) => !key && members.includes(id)) as [Person, Person];
    await findChat(world, 'venice', marcus, ChannelType.Group, club);
    talk(world, 'venice', twoDaysAgo, 8 * MINUTE, [
      { by: one, text: 'Did anybody pick up a green paddle cover after open play?' },
      { by: marcus, text: 'It is in the club box, with three water bottles and one shoe' },
      { by: two, text: 'Who went home with one shoe?' },
      { by: one, text: 'Thanks! I will get it next time', answers: 2 },
      { by: marcus, text: 'The lot by the pier is closed this month. Park on Pacific and allow ten minutes' },
    ]);
  });
}
