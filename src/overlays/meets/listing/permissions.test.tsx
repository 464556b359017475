import { render } from '@testing-library/react-native';
import { MeetParticipantStatus, MeetParticipantType, MeetType } from 'contract';
import { tryOffered } from '../../../../test/offeredActions';
import { as, signIn } from '../../../../test/pages';
import stores from '~/stores';
import { MeetListing } from './MeetListing';

interface Situation {
  viewer: string;
  isCancelled?: boolean;
  hasAdded?: boolean;
}

async function openListing({ viewer, isCancelled, hasAdded }: Situation) {
  const host = await as('hanh');
  const { id } = await host.send('POST', '/meets', {
    name: 'Night market run',
    type: MeetType.Listing,
    sport_id: 1,
    community_id: 1,
    start_datetime: Math.floor(Date.now() / 1000) + 3 * 86_400,
  });
  if (isCancelled) await host.send('PUT', `/meets/${id}/cancellation`);
  if (hasAdded) {
    const guest = await as(viewer);
    const entry = { ref_type: MeetParticipantType.User, ref_id: guest.id };
    const status = MeetParticipantStatus.Spectator;
    await guest.send('POST', `/meets/${id}/participants`, { ...entry, status });
  }
  const { model } = await stores.services.meets.loadMeetById(id);
  await render(<MeetListing meet={model!} onBack={() => {}} />);
}

/** Buttons that are there for everybody: the way back and the host's profile. */
const ALWAYS = ['Back', 'Unknown', 'Hạnh Phạm'];

// prettier-ignore
const SITUATIONS: [who: string, situation: Situation, offered: string][] = [
  ['its host', { viewer: 'hanh' }, 'More > Share listing, More > Edit listing, More > Delete listing > Delete'],
  ['staff', { viewer: 'sofia' }, 'More > Share listing, More > Edit listing, More > Delete listing > Delete, Add to my activities'],
  ['staff, once it is cancelled', { viewer: 'sofia', isCancelled: true }, 'More > Share listing, More > Delete listing > Delete, Add to my activities'],
  ['somebody who has added it', { viewer: 'linh', hasAdded: true }, 'More > Share listing, More > Report listing, In my activities > Remove from my activities'],
  ['somebody else', { viewer: 'linh' }, 'More > Share listing, More > Report listing, Add to my activities'],
];

test.each(SITUATIONS)(
  'the server carries out all that a listing offers to %s',
  async (_, situation, expected) => {
    await signIn(situation.viewer);
    const { offered, refused } = await tryOffered(() => openListing(situation));
    expect(offered.filter((text) => !ALWAYS.includes(text)).join(', ')).toBe(expected);
    expect(refused).toEqual([]);
  },
);
