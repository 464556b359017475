/*
 * Browser tests of the Discover tab: its filters, its search, its switch of community, its
 * failures and its long lists. Meets are planted through the API by a demo host before the page
 * loads them, and the page is then driven through roles and visible labels. The helpers build on
 * one another: planted start times and expected day labels both come from the same Saigon clock,
 * while the browser runs in another time zone. A test that needs other conditions sets faults on
 * the back end or replaces a browser function before it opens the tab.
 */
import type { Page } from '@playwright/test';
import { as, type BackEnd, expect, openSignedIn, press, selectTab, test, wordsIn } from './browser';

const SAIGON = 1;
const [BADMINTON, TENNIS] = [1, 2];
const [HOUR, DAY] = [3600, 86_400];
/**
 * COURT is also used as the browser's position, so meets held there are at distance zero.
 * FAR_COURT lies about 0.4 degrees away in both directions, some 60 km, well beyond the 10 km
 * filter.
 */
const COURT = { name: 'Sân Tao Đàn', address: 'Quận 1', latitude: 10.775, longitude: 106.692 };
const FAR_COURT = { name: 'Sân Vũng Tàu', address: 'Vũng Tàu', latitude: 10.35, longitude: 107.08 };

// Fourteen or fifteen hours behind the community: its mornings are the device's previous day.
test.use({ timezoneId: 'America/Los_Angeles' });

/** Unix seconds of an hour in Saigon (UTC+7), some days from today. */
const saigonTime = (days: number, hour: number) =>
  (Math.floor((Date.now() / 1000 + 7 * HOUR) / DAY) + days) * DAY + (hour - 7) * HOUR;

/** "Friday, 12 June" */
function saigonDay(days: number): string {
  // Noon in Saigon stands for the day. The parts are formatted one by one because English
  // formatting would put the month before the number, "June 12" instead of "12 June".
  const part = (options: Intl.DateTimeFormatOptions) =>
    new Date(saigonTime(days, 12) * 1000).toLocaleDateString('en', {
      ...options,
      timeZone: 'Asia/Ho_Chi_Minh',
    });
  return `${part({ weekday: 'long' })}, ${part({ day: 'numeric' })} ${part({ month: 'long' })}`;
}

/**
 * Sends the meets one after another as the organizer. The fields of a meet are spread last, so
 * `sport_id: TENNIS` or another `location` replaces the usual value. A meet has to bring its own
 * name and start time.
 */
async function planMeets(backEnd: BackEnd, meets: object[], organizer = 'hanh'): Promise<void> {
  const host = await as(backEnd, organizer);
  const usual = {
    community_id: SAIGON,
    sport_id: BADMINTON,
    duration: HOUR,
    num_players: 4,
    auto_approval: true,
    location: COURT,
  };
  for (const meet of meets) await host.send('POST', '/meets', { ...usual, ...meet });
}

const pane = (page: Page) => page.getByRole('tabpanel');
/**
 * Looks only inside the open tab panel, so an equally named button elsewhere on the page cannot
 * match. It serves filter buttons as well as meets. A string matches any part of the name.
 */
const card = (page: Page, name: string | RegExp) => pane(page).getByRole('button', { name });

async function openDiscover(page: Page, who = 'linh'): Promise<void> {
  await openSignedIn(page, `${who}@demo.test`);
  await selectTab(page, 'Discover');
}

/**
 * The checkbox is toggled, not set, so a second call with the same sport would undo the first. The
 * button is matched by its beginning because its label later includes the choice, as in "Sports ·
 * Pickleball".
 */
async function filterSport(page: Page, name: string): Promise<void> {
  await card(page, /^Sports/).click();
  await page.getByRole('checkbox', { name, exact: true }).click();
  await press(page, 'Confirm');
}

/**
 * Leaves the dialog open, so that a caller can also change the times of day. The caller must press
 * Confirm itself.
 */
async function filterDay(page: Page, days: number): Promise<void> {
  await card(page, /^Dates/).click();
  // `count()` below does not wait. Without this check it could return 0 before the calendar is
  // drawn and turn the page to the wrong month.
  await expect(page.getByRole('checkbox', { name: 'Mornings' })).toBeVisible();
  const day = page.getByRole('button', { name: `${saigonDay(days)} 2` });
  // One step is enough for the ten days used here, which cross at most one month boundary.
  if (!(await day.count())) await press(page, 'Next month');
  await day.click();
}

test('a new player filters meets by sport, day, time and distance, and joins one', async ({
  page,
  context,
  backEnd,
}) => {
  // Each of the other four differs from "Early shuttles" in one respect: sport, hour, place or
  // day. A filter that does nothing would therefore leave an extra card at the end. 6:00 in Saigon
  // is 15:00 or 16:00 of the previous day in Los Angeles.
  await planMeets(backEnd, [
    { name: 'Early shuttles', start_datetime: saigonTime(10, 6) },
    { name: 'Early tennis', start_datetime: saigonTime(10, 6), sport_id: TENNIS },
    { name: 'Late shuttles', start_datetime: saigonTime(10, 19) },
    { name: 'Seaside shuttles', start_datetime: saigonTime(10, 6), location: FAR_COURT },
    { name: 'Next day shuttles', start_datetime: saigonTime(11, 6) },
  ]);
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation(COURT);
  await page.goto('/');
  await press(page, 'Sign up');
  await page.getByLabel('Your name').fill('Mai Nguyễn');
  await page.getByLabel('Email').fill('mai@example.com');
  await page.getByLabel('Password').fill('secret7');
  await press(page, 'Sign up');
  await press(page, 'I agree');
  await press(page, 'Get started');
  await page.getByRole('radio', { name: /Ho Chi Minh City/ }).click();
  await press(page, 'Next');
  await press(page, 'Badminton');
  await page.getByRole('radio', { name: 'Beginner' }).first().click();
  await press(page, 'Save');
  await expect(page.getByRole('button', { name: /Badminton.*Beginner/ })).toBeVisible();
  await press(page, 'Next');
  await press(page, 'Skip');
  await press(page, wordsIn('en')('OnboardCompletedOverlay:get_started'));
  await selectTab(page, 'Discover');

  await filterDay(page, 10);
  // This click takes evenings out: the 6:00 meets must stay, and the 19:00 one must be gone by the
  // last check of the list.
  await page.getByRole('checkbox', { name: 'Evenings' }).click();
  await press(page, 'Confirm');
  await expect(card(page, 'Early tennis')).toBeVisible();
  // Fails if days were grouped by the device's time zone, since the heading would then name the
  // day before.
  await expect(pane(page).getByRole('heading').first()).toHaveText(saigonDay(10));
  await expect(pane(page).getByText('6:00 AM')).toBeVisible();
  await filterSport(page, 'Badminton');
  await expect(card(page, 'Early tennis')).toBeHidden();
  await expect(card(page, 'Seaside shuttles')).toBeVisible();
  await card(page, 'Distance').click();
  await page.getByRole('radio', { name: '< 10 km' }).click();
  // An array of one pattern demands exactly one matching card, so this also proves that the late,
  // seaside and next day shuttles are gone.
  await expect(card(page, /shuttles/)).toHaveText([/Early shuttles/]);

  await card(page, 'Early shuttles').click();
  await press(page, 'Join meet');
  await expect(page.getByText("You're playing")).toBeVisible();
  await page.goBack();
  // The list behind the meet has to show the new state after going back, without a reload.
  await expect(card(page, /Joining.*Early shuttles/)).toBeVisible();
});

test('search finds every kind without accents, and never shows an older response', async ({ page }) => {
  await openDiscover(page);
  const field = page.getByRole('searchbox');
  const result = (name: RegExp) => page.getByRole('button', { name });
  for (const [typed, found] of [
    ['cau long sao mai', /Cầu lông Sao Mai.*Club/],
    ['cup doi', /Cúp đôi Sài Gòn.*Competition/],
    ['hanh pham', /Hạnh Phạm.*Player/],
  ] as const) {
    await field.fill(typed);
    await expect(result(found)).toBeVisible();
    // Results arriving must not take the focus from the field, or the next letters would be lost.
    await expect(field).toBeFocused();
  }
  await selectTab(page, 'Coaches');
  // Hạnh was found as a player above. With Coaches chosen, a single entry ending in "Coach" may
  // remain.
  await expect(result(/Hạnh Phạm/)).toHaveText([/Coach$/]);
  // Choosing Coaches again lifts the restriction, as a competition must be found below.
  await selectTab(page, 'Coaches');

  const isSlow = (url: URL) => url.searchParams.get('q') === 'thao';
  // Resolves once the request for "thao" is intercepted, with a function that lets it continue.
  // Until that function is called, the request stays on hold.
  const held = new Promise<() => Promise<void>>(
    (resolve) => void page.route(isSlow, (route) => resolve(() => route.continue())),
  );
  await field.fill('thao');
  // The second search may start only when the first request is really under way. Otherwise it
  // could replace the text before anything was sent, and no older response would exist.
  const release = await held;
  await field.fill('cup doi');
  await expect(result(/Cúp đôi/)).toBeVisible();
  // The listener is set up before the release, so a quick finish cannot be missed.
  await Promise.all([
    page.waitForEvent('requestfinished', (request) => isSlow(new URL(request.url()))),
    release(),
  ]);
  await expect(result(/Thảo/)).toHaveCount(0);

  await result(/Cúp đôi/).click();
  await expect(page).toHaveURL(/competition-detail/);
  await page.goBack();
  await expect(field).toHaveValue('cup doi');
  await press(page, 'Clear');
  await expect(card(page, 'Dates')).toBeVisible();
});

test('every pane follows a switch of community and sport', async ({ page }) => {
  await openDiscover(page);
  // The tab, a result expected in Saigon, and one expected after the switch to Los Angeles and
  // pickleball. The first loop ignores the third entry.
  const expectations = [
    ['Clubs', /Sao Mai/, /Venice Dink Club/],
    ['Competitions', /Sân 5 cuối tuần/, /Happening now.*confirmed/],
    ['Coaches', /Hạnh Phạm/, /Pickleball/],
  ] as const;
  for (const [tab, inSaigon] of expectations) {
    await selectTab(page, tab);
    await expect(card(page, inSaigon).first()).toBeVisible();
  }

  await card(page, 'Ho Chi Minh City').click();
  await press(page, 'Add');
  await page.getByRole('searchbox').last().fill('los angeles');
  await page.getByRole('radio', { name: /Los Angeles/ }).click();
  await page
    .getByRole('button', { name: /^(Next|Add|Save|Confirm)$/ })
    .last()
    .click();
  await expect(card(page, 'Los Angeles')).toBeVisible();
  await filterSport(page, 'Pickleball');
  for (const [tab, inSaigon, inLosAngeles] of expectations) {
    await selectTab(page, tab);
    await expect(card(page, inSaigon)).toHaveCount(0);
    await expect(card(page, inLosAngeles).first()).toBeVisible();
  }
  await selectTab(page, 'Players');
  await card(page, 'Sports · Pickleball').click();
  await expect(card(page, /\(\d\.\d+\+?\)/).first()).toBeVisible();
  // The wait begins before the click, because the request may leave at once.
  const filtered = page.waitForRequest(/sport_level_ids=\d/);
  await pane(page).getByRole('checkbox').nth(2).click();
  // The level filter must be sent together with the new community, whose number is not that of
  // SAIGON.
  expect((await filtered).url()).toContain('community_ids=4');
});

test('without a position only the distance filter is unavailable, and a failed load can be retried', async ({
  page,
  backEnd,
}) => {
  await openSignedIn(page, 'linh@demo.test');
  // The replacement lives only as long as the loaded document, so it comes after signing in and no
  // reload may follow. Code 1 is the standard "permission denied".
  await page.evaluate(() => {
    navigator.geolocation.getCurrentPosition = (_, refuse) =>
      refuse?.({ code: 1 } as GeolocationPositionError);
  });
  // Set before Discover is opened, and for 99 requests, so that automatic retries fail too and the
  // error stays on screen until the list of faults is emptied.
  await backEnd.dev('PUT', 'faults', [{ method: 'GET', path: '/meets', status: 500, times: 99 }]);
  await selectTab(page, 'Discover');
  await expect(card(page, 'Try again')).toBeVisible();
  await backEnd.dev('PUT', 'faults', []);
  await card(page, 'Try again').click();
  await expect(card(page, /\d\/\d/).first()).toBeVisible();

  await card(page, 'Distance').click();
  await expect(page.getByText("We couldn't find your location")).toBeVisible();
  await expect(page.getByText('How far would you go?')).toBeHidden();
});

test('a long day keeps few cards mounted, and its scroll position across tabs', async ({ page, backEnd }) => {
  const courts = Array.from({ length: 40 }, (_, index) => ({
    name: `Court ${index + 1} doubles`,
    start_datetime: saigonTime(10, 9),
  }));
  // Only staff may plan this many for one day.
  await planMeets(backEnd, courts, 'sofia');
  await openDiscover(page);
  await filterDay(page, 10);
  await press(page, 'Confirm');
  // The wheel scrolls whatever is under the pointer, so the pointer must first rest on the list.
  await card(page, 'Court 2 doubles').hover();
  await page.mouse.wheel(0, 2500);
  const middle = card(page, 'Court 21 doubles');
  await expect(middle).toBeInViewport();
  // `count()` reads the number once, so it comes after the scrolling has brought court 21 into
  // view. Fewer than 20 of the 40 cards may exist then.
  expect(await card(page, /Court \d+ doubles/).count()).toBeLessThan(20);

  for (const [away, back] of [
    ['Clubs', 'Meets'],
    ['Home', 'Discover'],
  ] as const) {
    await selectTab(page, away);
    // Makes sure that the list has really gone. Otherwise the next check could pass on the view
    // from before the switch.
    await expect(middle).toBeHidden();
    await selectTab(page, back);
    await expect(middle).toBeInViewport();
  }
});
