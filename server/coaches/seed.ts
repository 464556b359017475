/*
 * Fills a world with sample coaches by calling the same routes as the app, so the samples pass the
 * same checks. The offers are listed first and each is scheduled for a moment in the past;
 * publishing one creates the profile, attaches freshly drawn pictures and sets the status at the
 * end.
 */
import { randomUUID } from 'node:crypto';
import { CoachStatus, MediaContext, type CoachRecord, type Id } from '../../contract/index.ts';
import { media, painter } from '../media/index.ts';
import type { Person, World } from '../world/World.ts';

const DAY = 86400;
const HO_CHI_MINH_CITY = 1;
const LOS_ANGELES = 4;
const [BADMINTON, TENNIS, BASKETBALL, PICKLEBALL] = [1, 2, 8, 36];

const GROUND = ['#2f9e62', '#1479d6', '#138f8a', '#c8553d', '#6b4fd0'];

/** A court from above, with the cones and balls of a lesson. */
const drawLesson = painter('lesson', (subject) => {
  // The ground colour and all places follow from this number, so the same subject gives the same
  // drawing.
  const turn = Number(subject);
  // The remainders keep x between 130 and 609 and y between 200 and 696, inside the lines of the
  // court. For turn 7 the first spot is at x = 130 + 679 % 480 = 329 and y = 200 + 7 * 62 = 634.
  const spots = Array.from({ length: 7 }, (_, i) => [
    130 + ((turn * 97 + i * 211) % 480),
    200 + ((turn + i * 3) % 9) * 62,
  ]);
  // The first four spots become cones, drawn from the tip down, and the other three become balls.
  const cones = spots.slice(0, 4).map(([x, y]) => `<path d="M${x} ${y}l-18 40h36z" fill="#f5a524"/>`);
  const balls = spots.slice(4).map(([x, y]) => `<circle cx="${x}" cy="${y}" r="15" fill="#f4f26a"/>`);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="900" viewBox="0 0 720 900">
    <rect width="720" height="900" fill="#e9e4d8"/><rect x="70" y="60" width="580" height="780" fill="${GROUND[turn % GROUND.length]}"/>
    <path d="M100 90h520v720H100zM100 450h520M360 90v250M360 560v250M100 340h520M100 560h520" fill="none" stroke="#fff" stroke-width="7"/>
    ${cones.join('')}${balls.join('')}</svg>`;
});

interface Offer {
  coach: Person;
  sport: Id;
  experience: string;
  rate: string;
  notes?: string;
  photos?: number;
  status?: CoachStatus;
}

/** Seeds coach profiles, one of them inactive. */
export function seedCoaches(world: World): void {
  // Picks from the people without a key who play the sport, counting from 0, so turn 2 is the
  // third. The community must have that many, or the result is undefined.
  const playing = (community: number, sport: Id, turn: number) =>
    world.of(community).filter(({ key, sports }) => key == null && sports.includes(sport))[turn]!;
  const offers: Offer[] = [
    {
      coach: world.person('hanh'),
      sport: BADMINTON,
      experience: 'Mười hai năm thi đấu, sáu năm dạy. Từng vô địch đôi nữ thành phố.',
      rate: '250.000 đ một giờ, nhóm bốn người 400.000 đ',
      notes: 'Mình dạy buổi sáng ở Quận 7.',
      photos: 4,
    },
    {
      coach: playing(HO_CHI_MINH_CITY, PICKLEBALL, 2),
      sport: PICKLEBALL,
      experience: 'I teach beginners from the first serve to the first tournament.',
      rate: '300.000 đ an hour',
      photos: 2,
    },
    {
      coach: playing(HO_CHI_MINH_CITY, TENNIS, 1),
      sport: TENNIS,
      experience: 'Dạy thiếu nhi và người lớn, có vợt cho mượn.',
      rate: '350.000 đ một giờ',
    },
    {
      coach: world.person('linh'),
      sport: BADMINTON,
      experience: 'I could show beginners the basics.',
      rate: '',
      status: CoachStatus.Inactive,
    },
    {
      coach: world.person('ida'),
      sport: PICKLEBALL,
      experience: 'Former college volleyball player, hooked on pickleball since 2021.',
      rate: '$60 an hour, $25 each in a group of four',
      notes: 'Mornings at the beach courts. The first lesson is on me.',
      photos: 3,
    },
    {
      coach: playing(LOS_ANGELES, BASKETBALL, 1),
      sport: BASKETBALL,
      experience: 'Footwork, shooting form, and a lot of patience.',
      rate: '$45 an hour',
      photos: 1,
    },
  ];
  // Each offer is dated a day before the previous one: the first 60 days back, the sixth 65.
  for (const [turn, offer] of offers.entries())
    world.at(world.now - (60 + turn) * DAY, () => publish(world, offer));
}

/**
 * The status is kept out of `about` because creating a profile ignores it; it is sent separately
 * at the end.
 */
async function publish(world: World, { coach, sport, photos = 0, status, ...about }: Offer): Promise<void> {
  const as = world.as(coach);
  const { id } = await as.post<CoachRecord>('/coaches', { sport_id: sport, ...about });
  for (let photo = 0; photo < photos; photo++) {
    const media_id = randomUUID();
    // Seven numbers are set aside for each profile, so up to seven photos never share a drawing:
    // profile 1 starts at 7 and profile 2 at 14.
    drawLesson(media_id, String(id * 7 + photo));
    // The route accepts only a stored picture that the owner of the profile created, so this has
    // to come before the post.
    media.add({
      id: media_id,
      created_by: coach.id,
      created_at: world.now - 60 * DAY,
      type: 'image/jpeg',
      size: null,
      context: MediaContext.Coach,
      context_id: String(coach.id),
    });
    await as.post(`/coaches/${id}/media`, { media_id });
  }
  // Activating last means that others first see the profile with its pictures in place.
  await as.put(`/coaches/${id}`, { status: status ?? CoachStatus.Active });
}
