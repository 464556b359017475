import { generateAccessToken, MAX_LENGTH, type CompetitionThemeRecord } from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { invalid } from '../core/http/errors.ts';
import { atMost, Input, shortLine } from '../core/http/input.ts';
import { later, Reply, unchanged } from '../core/http/reply.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { siteRoot } from '../core/http/site.ts';
import { recordViewer } from '../core/live/publish.ts';
import { secureRandom } from '../core/auth/tokens.ts';
import {
  administeredCompetition,
  existingCompetition,
  requireVisibleCompetition,
  visibleCompetition,
} from './access.ts';
import { saveRow, saveRows } from './matches/availability.ts';
import { createCompetition, saveCompetition } from './editing/editor.ts';
import { saveFormat } from './editing/format.ts';
import { changeCompetitionStatus, deleteCompetition, restartCompetition } from './editing/lifecycle.ts';
import { listCompetitions } from './lists.ts';
import * as matchCalls from './matches/changes.ts';
import { attachPicture, detachPicture, pictureRecords } from './editing/media.ts';
import * as memberCalls from './registration/members.ts';
import * as participantCalls from './registration/participants.ts';
import { matchPicture } from './matches/printouts.ts';
import {
  competitionRecord,
  matchRecord,
  matchRecords,
  memberRecord,
  participantRecord,
  seesDraw,
  teamRecord,
  wholeTeam,
} from './records.ts';
import { resolveParticipant } from './registration/resolve.ts';
import {
  automaticSeeds,
  clearPools,
  randomiseSeeds,
  savePools,
  saveSeeds,
  switchSeeding,
} from './matches/seeding.ts';
import { changeLineUp } from './matches/sets.ts';
import { updateDraw } from './matches/updateDraw.ts';
import { COMPETITION, competitions, type Competition, type Match } from './stored.ts';
import * as teamCalls from './registration/teams.ts';
import { publishCompetition } from './live.ts';

const fullRecord = (competition: Competition, call: Call) => competitionRecord(competition, call.viewer, []);

/** Takes the desired value rather than toggling, so that concurrent requests don't undo each other. */
const setting = (key: 'lock_registration' | 'hide_roster' | 'reveal_draw') => (call: Call) => {
  const before = administeredCompetition(call);
  const saved = competitions.patch(before.id, { [key]: call.input.flag(key) ?? false });
  publishCompetition(saved, [], before);
};

function themeIn(input: Input): CompetitionThemeRecord {
  const names = input.fields({
    pool_stage_name: 'text',
    playoffs_stage_name: 'text',
    consolation_stage_name: 'text',
  });
  const cut = (text: string | null | undefined, longest: number = MAX_LENGTH.label) =>
    text == null ? null : (shortLine(text, longest) ?? '');
  const courts = input.raw.sublocation_labels;
  if (courts != null && !Array.isArray(courts)) throw invalid();
  return {
    ...Object.fromEntries(Object.entries(names).map(([key, name]) => [key, cut(name)])),
    // Not read with `texts`, which splits on commas: a court name may contain one.
    ...(courts && {
      sublocation_labels: atMost(courts, 200).map(
        (court) => cut(new Input({ court }).text('court'), MAX_LENGTH.courtName) ?? '',
      ),
    }),
  };
}

function accessRoutes(on: Routes): void {
  const link = ({ id, access_token }: Competition) => ({
    access_uri: `${siteRoot()}/c/${id}${access_token ? `?at=${access_token}` : ''}`,
  });
  /** Published because other admins share the link too. */
  const saveAccessToken = (call: Call, access_token: string | null) => {
    const competition = competitions.patch(administeredCompetition(call).id, { access_token });
    publishCompetition(competition, []);
    return competition;
  };
  on.get('/competitions/:id/access', (call) => link(administeredCompetition(call)));
  on.put('/competitions/:id/access_token', (call) =>
    link(saveAccessToken(call, generateAccessToken(secureRandom))),
  );
  on.del('/competitions/:id/access_token', (call) => void saveAccessToken(call, null));
}

function peopleRoutes(on: Routes): void {
  const entry = '/competitions/:id/participants/:participant';
  on.post('/competitions/:id/participants', (call) => participantRecord(participantCalls.join(call)));
  on.put('/competitions/:id/participants/resolve', resolveParticipant);
  on.put(entry, (call) => participantRecord(participantCalls.change(call)));
  on.put(`${entry}/swap`, (call) => participantRecord(participantCalls.swap(call)));
  on.del(entry, participantCalls.remove);

  on.post('/competitions/:id/teams', (call) => wholeTeam(teamCalls.create(call), call.viewer));
  on.put('/competitions/:id/teams/groups', savePools);
  on.del('/competitions/:id/teams/groups', clearPools);
  on.get('/competitions/:id/teams/auto-seeds', automaticSeeds);
  on.post('/competitions/:id/teams/randomize-seeds', randomiseSeeds);
  on.put('/competitions/:id/teams/seeds', saveSeeds);
  on.put('/competitions/:id/teams/:team', (call) => teamRecord(teamCalls.change(call)));
  on.withPicture.put('/competitions/:id/teams/:team/avatar', teamCalls.prepareAvatar, (call, pictures) =>
    teamRecord(teamCalls.changeAvatar(call, pictures)),
  );
  on.del('/competitions/:id/teams/:team', teamCalls.remove);

  const member = '/competitions/:id/teams/:team/members';
  on.post(member, (call) => wholeTeam(memberCalls.add(call), call.viewer));
  on.put(`${member}/:participant`, memberCalls.change);
  on.del(`${member}/:participant`, memberCalls.remove);
  on.get('/competitions/teams/:team/members', (call) => {
    const team = teamCalls.existingTeam(call);
    requireVisibleCompetition(call, existingCompetition(team.competition_id));
    return wholeTeam(team, call.viewer).team_members;
  });
  on.post('/competitions/teams/:team/members', (call) => memberCalls.saveMany(call).map(memberRecord));
}

function matchRoutes(on: Routes): void {
  const match = '/competitions/:id/matches/:match';
  const visibleMatch = (call: Call): Match => {
    const found = matchCalls.existingMatch(call);
    need(seesDraw(requireVisibleCompetition(call, existingCompetition(found.competition_id)), call.viewer));
    return found;
  };
  on.get('/competitions/:id/matches', (call) => matchRecords(visibleCompetition(call), call.viewer));
  on.get('/competitions/matches/by-id/:match', (call) => {
    const found = visibleMatch(call);
    recordViewer(COMPETITION, found.competition_id, call.viewer.id);
    return matchRecord(found, call.viewer);
  });
  on.get('/competitions/matches/:match/summary-image', (call) => {
    const found = visibleMatch(call);
    const draw = matchPicture(found, existingCompetition(found.competition_id), call.viewer);
    return later(async () => new Reply(200, await draw(), { 'content-type': 'image/jpeg' }));
  });
  on.post('/competitions/matches', (call) => matchRecord(matchCalls.create(call), call.viewer));
  on.del('/competitions/matches/:match', matchCalls.remove);

  on.put('/competitions/:id/matches/format', (call) => fullRecord(saveFormat(call), call));
  on.put('/competitions/:id/matches/reveal-draw', setting('reveal_draw'));
  on.put('/competitions/:id/matches/manual-seeding', switchSeeding);
  on.put('/competitions/:id/matches/reset', matchCalls.resetAll);
  on.put(match, matchCalls.save);
  on.put(`${match}/finalization`, matchCalls.finalise);
  on.put(`${match}/forfeit`, matchCalls.forfeit);
  on.put(`${match}/removal`, matchCalls.changeRemoval);
  on.put(`${match}/reset`, matchCalls.reset);
  on.put(`${match}/participants/:row`, saveRow);
  on.post(`${match}/participants`, saveRows);
  on.put('/competitions/scores/:set/participants', changeLineUp);
}

export function competitionsRoutes(on: Routes): void {
  on.get('/competitions', listCompetitions);
  on.get('/competitions/:id', (call) => {
    const { input, viewer } = call;
    const competition = visibleCompetition(call);
    recordViewer(COMPETITION, competition.id, viewer.id);
    const token = input.text('access_token');
    const record = competitionRecord(competition, viewer, input.texts('scopes'), token);
    return input.texts('hashes').includes(record.hash) ? unchanged() : record;
  });
  on.post('/competitions', (call) => fullRecord(createCompetition(call.viewer, call.input), call));
  on.put('/competitions/:id', (call) =>
    fullRecord(saveCompetition(administeredCompetition(call), call.viewer, call.input), call),
  );
  on.del('/competitions/:id', deleteCompetition);

  on.put('/competitions/:id/status', changeCompetitionStatus);
  on.put('/competitions/:id/restart', restartCompetition);
  on.post('/competitions/:id/resolve', (call) => updateDraw(administeredCompetition(call).id));
  on.put('/competitions/:id/lock_registration', setting('lock_registration'));
  on.put('/competitions/:id/hide-roster', setting('hide_roster'));
  on.put('/competitions/:id/theme', (call) => {
    const { id, theme } = administeredCompetition(call);
    const saved = competitions.patch(id, { theme: { ...theme, ...themeIn(call.input) } });
    publishCompetition(saved, []);
    return saved.theme;
  });

  on.get('/competitions/:id/media', (call) => pictureRecords(visibleCompetition(call)));
  on.put('/competitions/:id/media/:media', attachPicture);
  on.del('/competitions/:id/media/:media', detachPicture);

  accessRoutes(on);
  peopleRoutes(on);
  matchRoutes(on);
}
