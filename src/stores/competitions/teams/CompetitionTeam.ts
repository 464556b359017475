import {
  CompetitionTeamContextType,
  CompetitionTeamIsPaid,
  type CompetitionTeamRecord,
  CompetitionTeamStatus,
} from 'contract';
import { Colors } from '~/common/colors';
import { local, model, nullable, number, oneOf, resets, text } from '../../base';

const { Confirmed, Forfeit, Pending } = CompetitionTeamStatus;

/** A team. In a singles competition it has one player. */
export class CompetitionTeam extends model<CompetitionTeamRecord>()({
  id: text('id'),
  name: nullable(text('name')),
  description: nullable(text('description')),
  imageUrl: nullable(text('image_url')),
  /** Above 0 for the playoffs, below for the consolation bracket, 0 for neither. */
  seed: number('seed'),
  /** The letter of the pool. */
  group: nullable(text('group')),
  status: oneOf('status', Pending as CompetitionTeamStatus),
  isPaid: oneOf('is_paid', CompetitionTeamIsPaid.NA as CompetitionTeamIsPaid),
  contextType: oneOf('context_type', CompetitionTeamContextType.Competition as CompetitionTeamContextType),
  /** The competition, or the preset team of a meet. */
  contextId: text('context_id'),
  updatedAt: nullable(number('updated_at')),
  createdAt: number('created_at'),
  /** When the status last changed. Teams are ordered by when they confirmed. */
  lastStatusAt: number('last_status_at'),
  /** A picture that was just picked, as a data URI. It shows until the server sends its own. */
  draftImageData: resets(local<string | null>('draft_image_data', null)),
}) {
  get context() {
    return 'team' as const;
  }

  get isConfirmed(): boolean {
    return this.status === Confirmed;
  }

  /** A team that gives up after the start keeps its place in the draw. */
  get isInDraw(): boolean {
    return this.isConfirmed || this.status === Forfeit;
  }

  get statusColor(): string {
    if (this.status === Confirmed) return Colors.PALEGREEN;
    if (this.status === Pending) return Colors.PALEYELLOW;
    return this.status === Forfeit ? Colors.PALERED : Colors.LIGHTGRAY;
  }
}
