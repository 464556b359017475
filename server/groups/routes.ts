import {
  clubPath,
  DenormalizedGroupScope,
  FULL_DENORMALIZED_GROUP_SCOPE,
  GroupStatisticsDimensions,
  GroupStatisticsTimeframe,
  GroupType,
  MOST_IDS,
  MOST_MEMBERS_TO_DELETE,
  UserPermissions,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { notFound } from '../core/http/errors.ts';
import { atMost, oneOf } from '../core/http/input.ts';
import { pictureAddress, pictureIn } from '../core/pictures.ts';
import { managesUsers, may, need, provesToken } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { siteRoot } from '../core/http/site.ts';
import { recordViewer } from '../core/live/publish.ts';
import {
  administeredClub,
  existingClub,
  clubAccessFor,
  isClubAdmin,
  requireClubFrontPage,
  joinRequestToken,
  clubInside,
} from './access.ts';
import { activitiesIn } from './activities.ts';
import {
  checkedText,
  deleteClub,
  createClub,
  patchClub,
  renewToken,
  savePicture,
  saveSettings,
} from './changes.ts';
import { CLUB, clubs, memberCount, type Club } from './clubs.ts';
import { clubByCode, clubsByFilter, clubsByIds, clubsOfPerson, statusesOf } from './lists.ts';
import { memberRoutes } from './memberRoutes.ts';
import { addMedia, removeMedia } from './media.ts';
import { clubRecord, mediaRecords } from './records.ts';
import { ranking, summary } from './statistics.ts';
import { tagRoutes } from './tagRoutes.ts';

const { Admins, Counts, User } = DenormalizedGroupScope;
/** The scopes in the response to a change. Pages that show the lists fetch them separately. */
const AFTER_CHANGE = [User, Counts];

const scopesIn = ({ input }: Call): readonly string[] =>
  input.has('scopes') ? input.texts('scopes') : FULL_DENORMALIZED_GROUP_SCOPE;

const afterChange = (call: Call, club: Club) =>
  clubRecord(requireClubFrontPage(call.viewer, club), AFTER_CHANGE);

const accessUri = ({ slug, access_token: token }: Club) => ({
  access_uri: `${siteRoot()}${clubPath(slug)}${token ? `?at=${token}` : ''}`,
});

export function groupsRoutes(on: Routes): void {
  memberRoutes(on);
  tagRoutes(on);

  on.get('/groups', (call) => {
    const { viewer, input } = call;
    const userId = input.integer('user_id');
    const hashes = atMost(input.texts('hashes'), MOST_IDS);
    if (userId != null) return { groups: clubsOfPerson(viewer, userId, hashes, scopesIn(call)) };
    const found = clubsByFilter(
      viewer,
      {
        communities: input.integers('community_ids'),
        sports: input.integers('sport_ids'),
        type: input.has('type') ? oneOf(GroupType, input.integer('type')) : null,
        keyword: input.text('keyword') ?? '',
      },
      input.page(20),
    );
    const scopes = input.texts('scopes');
    return {
      groups: found.map((club) => clubRecord(clubAccessFor(viewer, club), scopes)),
    };
  });

  on.get('/groups/by-ids', (call) => ({
    groups: clubsByIds(call.viewer, atMost(call.input.integers('ids'), MOST_IDS), scopesIn(call)),
  }));

  on.get('/groups/user-status', ({ viewer, input }) =>
    statusesOf(viewer, input.integer('user_id') ?? viewer.id, input.integers('group_ids')),
  );

  on.get('/groups/by-code/:code', (call) => {
    const club = clubByCode(call.param('code'));
    if (!club) throw notFound();
    const access = clubAccessFor(call.viewer, club);
    const access_token = access.isAdmin ? club.access_token : joinRequestToken(call.viewer, club);
    return { ...clubRecord(access, [Admins, Counts, User]), access_token };
  });

  on.get('/groups/:id', (call) => {
    const club = existingClub(call.id());
    const token = call.input.text('access_token');
    const access = requireClubFrontPage(call.viewer, club, token);
    recordViewer(CLUB, club.id, call.viewer.id);
    const record = clubRecord(access, scopesIn(call));
    const mayHandOn = access.isAdmin || provesToken(token, club);
    return mayHandOn ? { ...record, access_token: club.access_token } : record;
  });

  on.post('/groups', (call) => {
    const type = oneOf(GroupType, call.input.integer('type') ?? GroupType.Standard);
    need(type === GroupType.Standard || may(call.viewer, UserPermissions.ManageExternalClub));
    const club = createClub(call.viewer, type, call.input);
    return { ...afterChange(call, club), access_token: club.access_token };
  });

  on.put('/groups/:id', (call) =>
    afterChange(call, saveSettings(administeredClub(call).club, call.input, call.viewer)),
  );

  on.withPicture.put(
    '/groups/:id/avatar',
    async (call) => {
      administeredClub(call);
      return pictureIn(call.input, 'data');
    },
    (call, sizes) => ({
      image_url: pictureAddress(savePicture(administeredClub(call).club, sizes).image_id),
    }),
  );

  on.put('/groups/:id/payment-info', (call) => {
    patchClub(administeredClub(call).club, { payment_info: checkedText(call.input.text('payment_info')) });
  });

  on.del('/groups/:id', (call) => {
    const club = clubs.get(call.id());
    if (!club) return;
    need(
      managesUsers(call.viewer) ||
        (isClubAdmin(call.viewer, club) && memberCount(club.id) <= MOST_MEMBERS_TO_DELETE),
    );
    deleteClub(club, call.viewer);
  });

  on.get('/groups/:id/access', (call) => accessUri(administeredClub(call).club));
  on.put('/groups/:id/access_token', (call) => accessUri(renewToken(administeredClub(call).club)));
  on.del('/groups/:id/access_token', (call) =>
    accessUri(patchClub(administeredClub(call).club, { access_token: null })),
  );

  on.get('/groups/:id/activities', (call) => activitiesIn(clubInside(call).club.id, call.viewer, call.input));

  on.get('/groups/:id/media', (call) => mediaRecords(clubInside(call).club));
  on.post('/groups/:id/media', (call) =>
    addMedia(clubInside(call), call.input.text('media_id') ?? '', call.input.flag('is_cover') ?? false),
  );
  on.del('/groups/:id/media/:media', (call) =>
    removeMedia(call.viewer, existingClub(call.id()), call.param('media')),
  );

  const timeframe = ({ input }: Call) => oneOf(GroupStatisticsTimeframe, input.text('timeframe'));
  on.get('/groups/:id/statistics/summary', (call) => summary(clubInside(call).club, timeframe(call)));
  on.get('/groups/:id/statistics/:dimension', (call) => {
    const { club } = clubInside(call);
    const { offset, limit } = call.input.page(10);
    const dimension = oneOf(GroupStatisticsDimensions, call.param('dimension'));
    return ranking(club, dimension, timeframe(call), call.input.integer('reference_id')).slice(
      offset,
      offset + limit,
    );
  });
}
