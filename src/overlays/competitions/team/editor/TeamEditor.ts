import { CompetitionTeamMemberStatus } from 'contract';
import { type APIResponse, nothingToSend } from '~/common/http';
import i18n from '~/common/i18n';
import { BaseComponentModel } from '~/components/base';
import { Form } from '~/components/forms';
import type { Competition, CompetitionTeam } from '~/stores/competitions';

interface Values {
  name: string;
  description: string;
  /** Picked here and not uploaded yet. */
  avatar: { data: string; uri: string } | null;
}

interface Options {
  /** The team to edit. */
  team?: CompetitionTeam;
  /** The user came to play, rather than to reserve a place for others. */
  isJoining?: boolean;
  onSaved: () => unknown;
}

/** Creates or edits a team. Whoever creates one to join becomes its captain; an organiser can also pick members. */
export class TeamEditor extends BaseComponentModel {
  readonly competition: Competition;
  readonly isUpdate: boolean;
  readonly form: Form<Values>;
  /** Also set once a new team exists, so that a retry after a failed later step creates no second one. */
  private team: CompetitionTeam | undefined;
  private readonly isJoining: boolean;

  constructor(competition: Competition, { team, isJoining = false, onSaved }: Options) {
    super();
    this.competition = competition;
    this.team = team;
    this.isJoining = isJoining;
    this.isUpdate = team !== undefined;
    this.form = new Form<Values>({
      initial: { name: team?.name ?? '', description: team?.description ?? '', avatar: null },
      validate: ({ name }) => ({
        name: !name.trim() && i18n.s('UpsertCompetitionTeamOverlay:enter_team_name'),
      }),
      save: (values, changes) => this.save(values, changes),
      onSuccess: onSaved,
    });
  }

  get picture(): string | null | undefined {
    return this.form.values.avatar?.uri ?? this.team?.draftImageData ?? this.team?.imageUrl;
  }

  get picksMembers(): boolean {
    return this.competition.isUserAdmin && !this.isUpdate;
  }

  readonly pickPicture = (): void => {
    const title = i18n.s('CompetitionTeamDetailOverlay:select_team_image');
    this.stores.services.app.ui.showMediaPicker({ title, includeBase64: true }, ([picked]) => {
      if (picked?.data)
        this.form.set({ avatar: { data: picked.data, uri: `data:${picked.type};base64,${picked.data}` } });
    });
  };

  readonly pickMembers = () =>
    this.stores.services.navigation.post(
      `/overlays/invite-friends/competition-create-team/${this.competition.id}`,
    );

  private async save({ name, description, avatar }: Values, changes: Partial<Values>): Promise<APIResponse> {
    const { team: teams } = this.stores.services.competitions;
    const { id } = this.competition;
    const about = description.trim() || null;
    const saved = this.team
      ? await teams.updateCompetitionTeam(
          this.team.id,
          id,
          changes.name?.trim(),
          undefined,
          undefined,
          changes.description === undefined ? undefined : about,
        )
      : await teams.createCompetitionTeam(id, name.trim(), about, [], { draft: this });
    if (!saved.isSuccess || !saved.model) return saved;
    const team = (this.team = saved.model);
    const added = await this.addMembers(team);
    if (!added.isSuccess || !avatar) return added;
    return teams.updateCompetitionTeamAvatar(team.id, id, avatar.data, avatar.uri);
  }

  private async addMembers(team: CompetitionTeam): Promise<APIResponse> {
    const { competition } = this;
    const picked = competition.draffTeamParticipants.map(({ referenceId }) => referenceId!);
    // The server adds a player to their new team, but not an organiser. The first member becomes captain.
    const own = this.isJoining && !competition.userTeam ? [this.stores.states.user.userId!] : [];
    const members = [...new Set([...own, ...picked])].map((playerId) => ({
      player_id: playerId,
      status: CompetitionTeamMemberStatus.Approved,
    }));
    if (!this.picksMembers || !members.length) return nothingToSend();
    const { teamMember } = this.stores.services.competitions;
    const response = await teamMember.addTeamMembers(competition.id, team.id, members);
    if (response.isSuccess) competition.draffTeamParticipants = [];
    return response;
  }
}
