/*
 * Holds the state behind the stats pages of one meet or competition. The two filters work
 * differently: the stage is part of the server request, so changing it reloads the summary, while
 * the team only narrows the participants already in the store. The views read the summary and the
 * participants separately and join them by participant ID. The loader doesn't start by itself; the
 * owner has to call load.
 */
import { ALL_STAGES, type CompetitionStage, CompetitionStatsSummaryFormat } from 'contract';
import { actionBound, computed, observable } from 'mobx';
import { Loader } from '~/common/loading';
import { BaseComponentModel } from '~/components/base';
import { positionName } from '~/components/sports/sportNames';
import type { CompetitionParticipant } from '~/stores/competitions';
import type { MeetParticipant } from '~/stores/meets';
import type { StatsInput } from './statRows';

export type Stage = CompetitionStage | typeof ALL_STAGES;
export type Participant = MeetParticipant | CompetitionParticipant;

/** The recorded stats of a cached meet or competition, narrowed to a stage and a team. */
export class ActivityStats extends BaseComponentModel {
  readonly sourceType: string;
  readonly sourceId: string;
  @observable accessor stageActive: Stage = ALL_STAGES;
  @observable accessor teamId: string | null = null;

  /**
   * The request is built at each load, so it picks up the current stage. It also means that the
   * IDs, which the constructor sets after this field, are there in time.
   */
  readonly summary = new Loader({
    load: () =>
      this.stores.services.competitions.stat.loadStatsSummary({
        ...(this.sourceType === 'meet'
          ? { meetId: Number(this.sourceId) }
          : { competitionId: this.sourceId }),
        format: CompetitionStatsSummaryFormat.JSON,
        competitionStage: this.stageActive,
      }),
  });

  constructor(sourceType: string, sourceId: string) {
    super();
    this.sourceType = sourceType;
    this.sourceId = sourceId;
  }

  get competition() {
    return this.sourceType === 'meet'
      ? undefined
      : this.stores.states.competitions.getCompetitionById(this.sourceId);
  }

  /**
   * Anything but 'meet' counts as a competition. Meets are looked up by a numeric ID, competitions
   * by the string. Undefined if the store doesn't have it.
   */
  get source() {
    return this.sourceType === 'meet'
      ? this.stores.states.meets.getByMeetId(Number(this.sourceId))
      : this.competition;
  }

  /** By id, in the activity's order. With a chosen team, only its approved members. */
  @computed get participants(): ReadonlyMap<string | number, Participant> {
    // With participants 7, 8 and 9 and a team whose approved members are 7 and 9, the map holds 7
    // and 9 in that order. The set compares strictly, so both sides must use the same type of ID.
    // A null team skips the filter.
    const { competition, teamId } = this;
    const all: readonly Participant[] = this.source?.participants ?? [];
    const members = competition?.getApprovedMembers(teamId) ?? [];
    const memberIds = new Set<string | number>(members.map((member) => member.competitionParticipantId));
    const shown = teamId === null ? all : all.filter(({ id }) => memberIds.has(id));
    return new Map(shown.map((participant) => [participant.id, participant]));
  }

  get input(): StatsInput<Participant> {
    return {
      sport: this.source?.sport,
      summary: this.summary.value ?? [],
      participants: this.participants,
      isOneTeam: this.teamId !== null,
    };
  }

  /** A participant's team and position in a competition. */
  membershipOf(id: string | number): { teamName?: string | null; position?: string } {
    // This map is keyed by strings, unlike participants, so the ID is converted. A meet or an
    // unknown member gives an empty object, which callers can read from without a check.
    const { competition } = this;
    const member = competition?.participantTeamMemberMap.get(String(id));
    if (!competition || !member) return {};
    const { sport } = competition;
    const position = sport?.positions.find((each) => each.id === member.positionId);
    return {
      teamName: competition.getTeam(member.teamId)?.name,
      position: sport && position && positionName(sport, position),
    };
  }

  /**
   * Bound, so that it can be passed straight to a filter sheet as its callback. The stage must be
   * set before the reload, which reads it.
   */
  @actionBound onChangeStage(stage: Stage): void {
    this.stageActive = stage;
    void this.summary.reload();
  }

  /**
   * Needs no reload, because participants is computed from the team.
   */
  @actionBound onChangeTeam(teamId: string | null): void {
    this.teamId = teamId;
  }
}
