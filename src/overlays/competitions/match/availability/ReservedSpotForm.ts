/*
 * Keeps the editable details of a reserved spot apart from the stored participant until they are
 * saved. The constructor fills them from the spot, with the competition's gender and age group as
 * fallbacks, and notes which fields are required. Saving updates the participant, then the team's
 * name where needed, and ends in either the callback or an error text.
 */
import type { PlayerAgeGroup, PlayerGender } from 'contract';
import { observable } from 'mobx';
import { AsyncAction, showFirstError } from '~/components/forms';
import { AGE_GROUPS, GENDERS } from '~/components/players/choices';
import stores from '~/stores';
import { editableCopy } from '~/stores/base';
import { failureText } from '~/stores/base/failureText';
import type { Competition, CompetitionParticipant } from '~/stores/competitions';

/** The details of one reserved spot while they are edited. */
export class ReservedSpotForm {
  @observable accessor name: string;
  @observable accessor gender: PlayerGender | undefined;
  @observable accessor ageGroup: PlayerAgeGroup | undefined;
  @observable accessor skillLevel: number | undefined;
  @observable accessor error: string | null = null;
  /** The form asks only for what the competition restricts. */
  readonly fields: { isShowGender: boolean; isShowAgeGroup: boolean; isShowSkillLevel: boolean };
  readonly save: AsyncAction;

  constructor(competition: Competition, spot: CompetitionParticipant, onSaved: () => void) {
    const { name, gender, age, level } = spot.externalReference ?? {};
    this.name = name ?? '';
    // A competition may be coed, which is no person's gender.
    this.gender = GENDERS.find(({ value }) => value === (gender ?? competition.gender))?.value;
    // Undefined when neither the spot nor the competition gives a value listed in AGE_GROUPS; the
    // user then has to choose if the field is shown.
    this.ageGroup = AGE_GROUPS.find(({ value }) => value === (age ?? competition.ageGroup))?.value;
    // Has no fallback from the competition, whose levels are a range and not a single value.
    this.skillLevel = level ?? undefined;
    this.fields = {
      isShowGender: Boolean(competition.gender),
      isShowAgeGroup: Boolean(competition.ageGroup),
      isShowSkillLevel: Boolean(competition.participantMinLevel || competition.participantMaxLevel),
    };
    // The old error is cleared first, so it does not linger during a retry. The callback runs only
    // after the last request has succeeded.
    this.save = new AsyncAction(async () => {
      this.error = null;
      const response = await this.send(competition, spot);
      if (response.isSuccess) return onSaved();
      this.error = failureText(response);
      showFirstError();
    });
  }

  get isValid(): boolean {
    // Fields that are not shown cannot block saving. If only gender is restricted, a name and a
    // gender are enough, while a name of spaces still fails.
    const { isShowGender, isShowAgeGroup, isShowSkillLevel } = this.fields;
    return (
      this.name.trim() !== '' &&
      (!isShowGender || this.gender !== undefined) &&
      (!isShowAgeGroup || this.ageGroup !== undefined) &&
      (!isShowSkillLevel || this.skillLevel !== undefined)
    );
  }

  private async send(competition: Competition, spot: CompetitionParticipant) {
    const { participant, team } = stores.services.competitions;
    const name = this.name.trim();
    const copy = editableCopy(spot);
    // Replaces the whole reference, so values of hidden fields are sent along too.
    copy.externalReference = { name, gender: this.gender, age: this.ageGroup, level: this.skillLevel };
    const response = await participant.onUpdateParticipant(competition.id, copy);
    // In single play the spot's team of one carries its name.
    const teamId = competition.participantTeamMemberMap.get(spot.id)?.teamId;
    // The rename waits for a successful update, and its response becomes the result of the save,
    // so a failed rename also shows an error and keeps the form open.
    if (!response.isSuccess || !competition.isSinglePlayer || !teamId) return response;
    return team.updateCompetitionTeam(teamId, competition.id, name);
  }
}
