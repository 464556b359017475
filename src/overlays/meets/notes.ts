import type { APIResponse } from '~/common/http';
import stores from '~/stores';

interface Notes {
  held(): string | null;
  /** Whether the server has taken them. */
  save(notes: string): Promise<boolean>;
}

/** Shows the new notes while they are saved; refused ones give way to the old. */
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

/** What the address of the editor names; undefined when it is not held. */
export function findNotes({ context, contextId, competitionId }: Record<string, any>): Notes | undefined {
  const { services, states } = stores;
  if (context === 'meet') {
    const meet = states.meets.getByMeetId(contextId);
    return (
      meet && {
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
      held: () => match.notes,
      save: (notes) =>
        saveFirst(match, notes, () => competitions.match.saveCompetitionMatch(String(competitionId), match)),
    };
  return isMatch || !competition
    ? undefined
    : {
        held: () => competition.notes,
        save: (notes) =>
          saveFirst(competition, notes, () => competitions.competition.saveCompetition(competition)),
      };
}
