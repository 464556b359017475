import { MAX_LENGTH } from 'contract';
import type { APIResponse } from '~/common/http';
import stores from '~/stores';
import { editableCopy } from '~/stores/base';

interface Notes {
  maxLength: number;
  held(): string | null;
  /** Resolves to whether the save succeeded. */
  save(notes: string): Promise<boolean>;
}

/** An optimistic update: shows the new notes at once, and rolls back on failure. */
async function saveFirst(
  holder: { notes: string | null },
  notes: string,
  save: () => Promise<APIResponse>,
): Promise<boolean> {
  const before = holder.notes;
  holder.notes = notes;
  const { isSuccess } = await save();
  if (!isSuccess) holder.notes = before;
  return isSuccess;
}

export interface NotesReference {
  context: string;
  contextId: string;
  /** Posted for the notes of a match. */
  competitionId?: string | number;
}

/** The notes that the route names; undefined when their owner is not cached. */
export function findNotes({ context, contextId, competitionId }: NotesReference): Notes | undefined {
  const { services, states } = stores;
  if (context === 'meet') {
    const meet = states.meets.getByMeetId(contextId);
    return (
      meet && {
        maxLength: MAX_LENGTH.notes,
        held: () => meet.notes,
        save: async (notes) => (await services.meets.meet.saveNotes(meet, notes)).isSuccess,
      }
    );
  }
  const { competitions } = services;
  const isMatch = context === 'match';
  const competition = states.competitions.getCompetitionById(String(isMatch ? competitionId : contextId));
  const match = isMatch && competition?.matches.find(({ id }) => id === contextId);
  if (match)
    return {
      maxLength: MAX_LENGTH.message,
      held: () => match.notes,
      save: (notes) => {
        const copy = Object.assign(editableCopy(match), { notes });
        return saveFirst(match, notes, () =>
          competitions.match.saveCompetitionMatch(String(competitionId), copy),
        );
      },
    };
  return isMatch || !competition
    ? undefined
    : {
        maxLength: MAX_LENGTH.notes,
        held: () => competition.notes,
        save: (notes) => {
          const copy = Object.assign(editableCopy(competition), { notes });
          return saveFirst(competition, notes, () => competitions.competition.saveCompetition(copy));
        },
      };
}
