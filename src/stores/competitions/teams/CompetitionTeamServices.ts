/*
 * Keeps the cached teams of a competition in step with the server as they are created, edited, put
 * into pools, seeded and deleted. A write looks up the competition, wraps its request in a
 * function and passes that to an inherited helper. The answer to a creation goes through takeTeam,
 * which merges participants and memberships along with the team, while an edit is parsed into the
 * team already held. Pools and given seeds change many teams at once, and changeTeams makes them
 * share one request.
 */
import type { CompetitionTeamIsPaid, CompetitionTeamStatus } from 'contract';
import { runInAction } from 'mobx';
import type { APIResponse } from '~/common/http';
import i18n from '~/common/i18n';
import { asyncTime, time } from '~/common/timings';
import {
  attachModel,
  attachModels,
  type Wire,
  type WithModel,
  type WithModels,
  type WriteOptions,
} from '../../base';
import type { Competition } from '../Competition';
import { CompetitionChangeServices } from '../CompetitionChangeServices';
import { CompetitionTeam } from './CompetitionTeam';
import { CompetitionTeamMember } from './CompetitionTeamMember';
import { type FirstMember, type Seed, TeamAPI } from './TeamAPI';

/** The teams of a competition, with their pools and seeds. */
export class CompetitionTeamServices extends CompetitionChangeServices {
  readonly api = new TeamAPI();

  /** Returns the memberships in the order of the records. Cached ones keep their identity. */
  @time()
  mergeTeamMembers(competition: Competition, records: readonly Wire[] = []): CompetitionTeamMember[] {
    // The pair identifies a membership, since one participant can be in several teams. A
    // membership that comes back with another id still updates the same object.
    const keyOf = (participantId: string, teamId: string) => `${participantId} ${teamId}`;
    return runInAction(() => {
      const held = new Map(
        competition.teamMembers.map((member) => [
          keyOf(member.competitionParticipantId, member.teamId),
          member,
        ]),
      );
      const merged = records.map((record) => {
        const key = keyOf(record.competition_participant_id, record.team_id);
        const member =
          held.get(key)?.parseJson(record) ?? new CompetitionTeamMember(this.states, record, competition);
        // Keeping new members in the map too makes a repeated record update the first object
        // instead of adding a second.
        held.set(key, member);
        return member;
      });
      // Merging never removes anyone. With A and B held and records for B and C, the competition
      // has A, B and C afterwards, and B and C are returned.
      competition.teamMembers = [...held.values()];
      return merged;
    });
  }

  /** Merges a team with its members and participants, as the team write endpoints return it. */
  takeTeam(competition: Competition, { team_members, participants, ...record }: Wire): CompetitionTeam {
    // One action, so that observers never see the team without its members and participants.
    return runInAction(() => {
      const held = competition.getTeam(record.id)?.parseJson(record);
      const team = held ?? new CompetitionTeam(this.states, record);
      if (!held) competition.teams = [...competition.teams, team];
      this.services.competitions.participant.mergeParticipants(competition, participants);
      this.mergeTeamMembers(competition, team_members);
      return team;
    });
  }

  @asyncTime()
  async createCompetitionTeam(
    competitionId: string,
    name: string | null | undefined,
    description: string | null | undefined,
    members: readonly FirstMember[],
    options?: WriteOptions,
  ): Promise<WithModel<CompetitionTeam>> {
    const competition = this.find(competitionId);
    if (!competition) return this.showNotFound();
    const send = () =>
      this.createOnce(
        options?.draft ?? {},
        (requestId) => this.api.createCompetitionTeam(competitionId, name, description, members, requestId),
        async (created) => {
          // A team that was already created gets the current name and description as an update.
          // The answer is laid over the created record, so that fields only the creation returned,
          // such as the members, aren't lost.
          const response = await this.api.updateTeam(competitionId, created.id, { name, description });
          return response.withBody((saved) => ({ ...created, ...saved }));
        },
      );
    const response = await this.sendChange(competition, send, options);
    return attachModel(response, (record) => this.takeTeam(competition, record));
  }

  /** Updates only the given values. Null clears the pool. The status isn't optimistic: it decides who is in. */
  @asyncTime()
  async updateCompetitionTeam(
    teamId: string,
    competitionId: string,
    name?: string | null,
    status?: CompetitionTeamStatus | null,
    isPaid?: CompetitionTeamIsPaid | null,
    description?: string | null,
    group?: string | null,
  ): Promise<WithModel<CompetitionTeam>> {
    const competition = this.find(competitionId);
    const team = competition?.getTeam(teamId);
    if (!team) return this.showNotFound();
    // These values show at once. Undefined ones are dropped and null is kept, except for isPaid,
    // where null also means unchanged. With a null group and nothing else given, this is { group:
    // null }.
    const values = given({ name, group, isPaid: isPaid ?? undefined });
    // A new status goes out with the one this device still shows. Without a new status neither is
    // sent.
    const answer = status == null ? {} : { status, seen_status: team.status };
    const request = { name, is_paid: values.isPaid, description, group, ...answer };
    const send = () => this.api.updateTeam(competitionId, teamId, request);
    // The answer is parsed into the same team object, so views that hold it see the saved values.
    const response = await this.changeAtOnce(competition, team, values, send, ({ body }) =>
      team.parseJson(body),
    );
    return attachModel(response, () => team);
  }

  /** Lets the user pick a picture for the team. */
  @asyncTime()
  async selectCompetitionTeamAvatar(teamId: string, competitionId: string): Promise<void> {
    const title = i18n.s('CompetitionTeamDetailOverlay:select_team_image');
    // The picker calls back later, so this method finishes before a picture is picked or uploaded.
    this.services.app.ui.showMediaPicker({ title, includeBase64: true }, ([picked]) => {
      // An empty selection, or a picture without base64 data, ends here without a request.
      if (!picked?.data) return;
      // The URI is only for display. The server gets the bare base64 data.
      const uri = `data:${picked.type};base64,${picked.data}`;
      void this.updateCompetitionTeamAvatar(teamId, competitionId, picked.data, uri);
    });
  }

  /** The picked picture shows until the server sends its own. */
  @asyncTime()
  async updateCompetitionTeamAvatar(
    teamId: string,
    competitionId: string,
    data: string,
    dataUri: string,
  ): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const team = competition?.getTeam(teamId);
    if (!team) return this.showNotFound();
    const send = () => this.api.updateTeamAvatar(competitionId, teamId, data);
    return this.change(competition, send, () => (team.draftImageData = dataUri));
  }

  /** Assigns confirmed teams to pools. Omitted teams keep their pool. */
  @asyncTime()
  async saveGroups(competitionId: string, groups: Readonly<Record<string, string>>): Promise<APIResponse> {
    const competition = this.find(competitionId);
    // Only confirmed teams change on the device, but the request contains all the given groups.
    const teams = competition?.confirmedTeams.filter(({ id }) => id in groups) ?? [];
    const send = () => this.api.saveTeamGroups(competitionId, groups);
    return this.sendChange(competition, () =>
      this.changeTeams(teams, (team) => ({ group: groups[team.id]! }), send),
    );
  }

  /** Takes all teams out of their pools. */
  @asyncTime()
  async resetGroups(competitionId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const send = () => this.api.resetGroups(competitionId);
    return this.sendChange(competition, () =>
      this.changeTeams(competition?.teams ?? [], () => ({ group: null }), send),
    );
  }

  /** Updates several teams optimistically, with one shared request. */
  private async changeTeams(
    teams: readonly CompetitionTeam[],
    valuesOf: (team: CompetitionTeam) => Partial<CompetitionTeam>,
    send: () => Promise<APIResponse>,
  ): Promise<APIResponse> {
    let answer: Promise<APIResponse> | undefined;
    // Stores the promise rather than its result, so that teams asking before the answer arrives
    // share it: 12 teams make one request, not 12.
    const sendOnce = () => (answer ??= send());
    // The action shows all new values together, so no view sees half of the pools or seeds
    // changed.
    const changes = runInAction(() =>
      teams.map((team) => this.optimistic(team, valuesOf(team), sendOnce, { silent: true })),
    );
    await Promise.all(changes);
    // With no teams to change, nothing has asked for the request yet, and this call sends it.
    // Otherwise it returns the shared answer.
    return sendOnce();
  }

  @asyncTime()
  async onCompetitionRandomizeSeeds(competitionId: string): Promise<APIResponse> {
    // No seeds change on the device here, because only the server knows the new ones.
    return this.sendChange(this.find(competitionId), () => this.api.randomizeTeamSeeds(competitionId));
  }

  @asyncTime()
  async updateCompetitionTeamSeeds(competitionId: string, seeds: readonly Seed[]): Promise<APIResponse> {
    const competition = this.find(competitionId);
    const send = () => this.api.updateCompetitionTeamSeeds(competitionId, seeds);
    // If a team is listed twice, its last seed is the one shown. Teams without an entry are
    // filtered out below, so each lookup finds a seed.
    const byTeam = new Map(seeds.map(({ team_id, seed }) => [team_id, seed]));
    const teams = competition?.teams.filter(({ id }) => byTeam.has(id)) ?? [];
    return this.sendChange(competition, () =>
      this.changeTeams(teams, ({ id }) => ({ seed: byTeam.get(id)! }), send),
    );
  }

  /** The seeds computed from the results. */
  @asyncTime()
  async getAutoSeeds(competitionId: string): Promise<WithModels<Seed>> {
    // Only returns the seeds. The held teams keep theirs until updateCompetitionTeamSeeds is
    // called.
    const response = await this.api.getAutoSeeds(competitionId);
    return attachModels(response, (body) => body);
  }

  /** Also removes the team's matches and its players, but not staff. */
  @asyncTime()
  async deleteCompetitionTeam(competitionId: string, teamId: string): Promise<APIResponse> {
    const competition = this.find(competitionId);
    if (!competition) return this.showNotFound();
    const send = () => this.api.deleteCompetitionTeam(competitionId, teamId);
    return this.change(competition, send, () => this.drop(competition, teamId));
  }

  private drop(competition: Competition, teamId: string): void {
    const isTheirs = (member: CompetitionTeamMember) => member.teamId === teamId;
    // The players have to be collected first, since they are found through the memberships and
    // participants that are removed below. Those who were merely invited or asked to join stay
    // participants.
    const players = competition.teamMembers
      .filter((member) => isTheirs(member) && member.isApproved)
      .map(({ participant }) => participant);
    // A membership whose participant isn't held gives undefined, which is skipped. Of a player, a
    // playing referee and a playing admin, only the first leaves.
    const leaving = new Set(players.filter((entry) => entry && !entry.isAdmin && !entry.isReferee));
    competition.teamMembers = competition.teamMembers.filter((member) => !isTheirs(member));
    competition.participants = competition.participants.filter((entry) => !leaving.has(entry));
    competition.teams = competition.teams.filter(({ id }) => id !== teamId);
    // The team can be on either side of a match.
    competition.matches = competition.matches.filter(
      ({ team1Id, team2Id }) => team1Id !== teamId && team2Id !== teamId,
    );
  }
}

/**
 * Drops undefined but keeps null, 0 and empty text, so that a value can still be cleared: { name:
 * undefined, group: null } becomes { group: null }.
 */
const given = <Values extends object>(values: Values): Partial<Values> =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Partial<Values>;
