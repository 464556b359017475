import { CompetitionStatus, type Uuid } from '../../../contract/index.ts';
import { clock } from '../../core/clock.ts';
import { jobs } from '../../core/jobs.ts';
import { competitionSaved } from '../hooks.ts';
import { competitions, type Competition } from '../stored.ts';
import { publishCompetition } from '../live.ts';

const hasPassed = ({ registration_deadline }: Competition) => registration_deadline <= clock.now();

function lock(before: Competition, lock_registration: boolean): void {
  if (before.lock_registration === lock_registration) return;
  publishCompetition(competitions.patch(before.id, { lock_registration }), [], before);
}

/**
 * The deadline job sets the registration lock. Only the lock is checked, so admins can reopen registration.
 */
const closing = jobs.define<Uuid>('registration for a competition', (id) => {
  const competition = competitions.get(id);
  if (competition?.status === CompetitionStatus.Open && hasPassed(competition)) lock(competition, true);
});

competitionSaved.on((competition, before) => {
  if (competition.status !== CompetitionStatus.Open || hasPassed(competition)) return;
  closing.book(competition.id, competition.registration_deadline);
  // Extending a passed deadline reopens registration, unless the form has only taken it along with the start: the draw
  // may be out.
  const { registration_deadline, start_datetime } = competition;
  const hasMoved = start_datetime !== before?.start_datetime && registration_deadline === start_datetime;
  if (before && hasPassed(before) && !hasMoved) lock(competition, false);
});
