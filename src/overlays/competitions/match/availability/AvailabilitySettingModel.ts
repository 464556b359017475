import { action, observable, observableRef } from 'mobx';
import type { Competition, CompetitionMatch, CompetitionParticipant } from '~/stores/competitions';
import { canSetAvailability } from './availability';
import { ReservedSpotForm } from './ReservedSpotForm';

/** The state of the sheet in which an admin sets somebody else's availability or edits a reserved spot. */
export class AvailabilitySettingModel {
  @observable accessor isVisible = false;
  /** Stays set while the sheet slides out. */
  @observableRef accessor participant: CompetitionParticipant | undefined = undefined;
  /** A new form for each edit, so that a slow save never touches the next spot. */
  @observableRef accessor form: ReservedSpotForm | null = null;

  @action open(match: CompetitionMatch, participant: CompetitionParticipant | undefined): void {
    if (!participant || !canSetAvailability(match)) return;
    this.participant = participant;
    this.form = null;
    this.isVisible = true;
  }

  readonly close = () => (this.isVisible = false);

  /** The response may be late, when the next participant's sheet or a form is open. */
  closeAfterAnswer(participant: CompetitionParticipant): void {
    if (this.participant === participant && !this.form) this.close();
  }

  editReservedSpot(competition: Competition): void {
    const form = new ReservedSpotForm(competition, this.participant!, () => {
      if (this.form === form) this.close();
    });
    this.form = form;
  }
}
