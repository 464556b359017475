import {
  AwardRecipientType,
  AwardSourceType,
  AwardStatus,
  AwardType,
  MAX_LENGTH,
  MOST_AWARDS,
  type Uuid,
} from '../../contract/index.ts';
import type { Call } from '../core/http/call.ts';
import { clock } from '../core/clock.ts';
import { conflict, invalid, notFound } from '../core/http/errors.ts';
import { oneOf, orNull, shortText, type Input } from '../core/http/input.ts';
import { need } from '../core/auth/permissions.ts';
import type { Routes } from '../core/http/routes.ts';
import { awardingCompetition, awardsChanged, type AwardingCompetition } from './hooks.ts';
import { awards, holdersOf, isPodiumAward, saveAward, newAward, removeAward, type Award } from './stored.ts';

function existingAward(call: Call): Award {
  const award = awards.get(call.param('id'));
  if (!award) throw notFound();
  return award;
}

function administeredCompetition({ viewer }: Call, id: Uuid | null): AwardingCompetition {
  // Monthly community awards can't be edited.
  need(id != null);
  const competition = awardingCompetition(id!);
  if (!competition) throw notFound();
  need(competition.isAdmin(viewer));
  return competition;
}

function administeredAward(call: Call): Award {
  const award = existingAward(call);
  administeredCompetition(call, award.competition_id);
  return award;
}

/** Reads the fields that the award editors may change. */
function changesIn(input: Input): Partial<Award> {
  const { source_type, recipient_type, ...sent } = input.fields({
    name: 'text',
    description: 'text',
    image_key: 'key',
    recipient_id: 'key',
    source_type: 'integer',
    recipient_type: 'integer',
  });
  const texts = Object.entries(sent).map(([key, text]) => [
    key,
    shortText(text, key === 'name' ? MAX_LENGTH.awardName : MAX_LENGTH.awardDescription),
  ]);
  return {
    ...Object.fromEntries(texts),
    ...(source_type != null && { source_type: oneOf(AwardSourceType, source_type) }),
    ...(recipient_type !== undefined && { recipient_type: orNull(AwardRecipientType, recipient_type) }),
  };
}

function change(award: Award, changes: Partial<Award>): Award {
  const kept = saveAward({ ...award, ...changes, updated_at: clock.now() });
  // Whoever holds the award may have left since.
  if (changes.recipient_id != null && !holdersOf(kept)) throw invalid('no_such_recipient');
  awardsChanged.emit(kept.competition_id!);
  return kept;
}

function add(call: Call): Award {
  const { input } = call;
  const competition_id = input.text('competition_id');
  const { sport_id, community_id } = administeredCompetition(call, competition_id);
  const type = oneOf(AwardType, input.integer('type') ?? AwardType.CompetitionGeneric);
  if (type === AwardType.ComnunityMonthlyStreetCred) throw invalid();
  const ofPodium = isPodiumAward(type) ? awards.first({ competition_id, type }) : null;
  if (!ofPodium && awards.count({ competition_id }) >= MOST_AWARDS) throw conflict('too_many_awards');
  return change(
    ofPodium ??
      newAward({
        type,
        source_type: isPodiumAward(type) ? AwardSourceType.System : AwardSourceType.User,
        competition_id,
        community_id,
        sport_id,
      }),
    changesIn(input),
  );
}

export function awardsRoutes(on: Routes): void {
  on.get('/awards/:id', (call) => {
    const award = existingAward(call);
    const { competition_id } = award;
    need(competition_id == null || (awardingCompetition(competition_id)?.maySee(call.viewer) ?? false));
    return [award];
  });

  on.post('/awards', add);
  on.put('/awards/:id', (call) => [change(administeredAward(call), changesIn(call.input))]);
  on.put('/awards/:id/status', (call) => [
    change(administeredAward(call), { status: oneOf(AwardStatus, call.input.integer('status')) }),
  ]);

  on.del('/awards/:id', (call) => {
    if (!awards.get(call.param('id'))) return;
    const { id, competition_id } = administeredAward(call);
    removeAward(id);
    awardsChanged.emit(competition_id!);
  });
}
