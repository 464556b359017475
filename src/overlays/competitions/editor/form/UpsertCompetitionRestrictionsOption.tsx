/*
 * Draws the rows that sum up who may take part, the price and the privacy of the draft. Nothing is
 * edited here: a press opens the matching pane in `panes`, and the row changes when that pane's
 * `confirm` writes to the draft. The texts come from the draft and not from the panes' working
 * copy, so unconfirmed edits do not show. The fee row also reads `panes.fees`, to tell that a fee
 * was dropped.
 */
import { CompetitionFeeType, CompetitionPrivacy } from 'contract';
import { observer } from 'mobx-react-lite';
import i18n from '~/common/i18n';
import { currencyFormat } from '~/common/utilities';
import { Band } from '~/components/details/Band';
import { SPORT_ICON_MAP } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { levelsText, mostEntriesText, teamSizeText } from '../../detail/details/information';
import type { CompetitionEditor } from '../CompetitionEditor';
import { UpsertCompetitionModalType as Pane } from '../panes/PaneValues';
import { UpsertCompetitionFormOption as Row } from './UpsertCompetitionFormOption';

/**
 * A function and not a constant, so that the text is looked up at each render and not once when
 * the module loads.
 */
const none = () => i18n.s('MeetDetailParticipantsComponent:none');

/**
 * Returns props that are spread into the fee row. The early bird subtitle and second price are
 * left out when there is no such fee. The row spreads the dropped-fee subtitle after these props,
 * so that one wins.
 */
function feeTexts({ feeType, feeAmount, feeEarlyBirdAmount, community, isSinglePlayer }: Competition) {
  // A type that is set but is not per participant reads as free, and an empty type as not stated.
  if (feeType !== CompetitionFeeType.PerParticipant)
    return { value: i18n.s(feeType ? 'common:free' : 'payment:fee_not_stated') };
  const unit = i18n.s(`UpsertCompetitionOverlay:${isSinglePlayer ? 'per_player' : 'per_team'}`).toLowerCase();
  const price = (amount: number) => `${currencyFormat(community?.locale ?? '', amount)} ${unit}`;
  // A per participant fee without an amount is shown as a price of 0.
  const value = price(feeAmount ?? 0);
  // Zero counts as no early bird fee, like null. With 20 and 15 the row gets 20 as `value` and 15
  // as `subValue`, each followed by the same unit.
  if (!feeEarlyBirdAmount) return { value };
  return {
    value,
    subtitle: i18n.s('UpsertCompetitionOverlay:early_bird'),
    subValue: price(feeEarlyBirdAmount),
  };
}

/** Levels, players, participant type, fee and privacy. Each row opens its pane. */
export const UpsertCompetitionRestrictionsOption = observer(
  ({ editor: { draft, panes } }: { editor: CompetitionEditor }) => {
    const { sport, ageGroup, gender } = draft;
    // One bound is enough: a minimum without a maximum still shows the levels text in place of the
    // "none" value.
    const hasLevels = draft.minSportLevel || draft.maxSportLevel;
    // Unset entries stay in the list as falsy values and are filtered out before the join, so one
    // restriction shows without a separator. With neither set the join gives an empty text, and
    // the row falls back to `none()`.
    const players = [
      ageGroup && i18n.s(`common:age.${ageGroup}`),
      gender && i18n.s(`common:gender.${gender}`),
    ];
    return (
      <Band>
        <Row
          icon={sport && SPORT_ICON_MAP[sport.key]}
          title={i18n.s('UpsertCompetitionOverlay:level_restrictions')}
          value={hasLevels ? undefined : none()}
          subtitle={hasLevels ? levelsText(draft) : undefined}
          action={() => panes.open(Pane.LevelRestrictions)}
        />
        <Row
          icon="ico-ball-boy"
          title={i18n.s('UpsertCompetitionOverlay:player_restrictions')}
          value={players.filter(Boolean).join(' • ') || none()}
          action={() => panes.open(Pane.PlayerRestrictions)}
        />
        <Row
          icon="ico-bibs"
          title={i18n.s('UpsertCompetitionOverlay:participant_type')}
          value={mostEntriesText(draft)}
          subValue={teamSizeText(draft)}
          action={() => panes.open(Pane.ParticipantType)}
        />
        <Row
          icon="ico-tag"
          title={i18n.s('UpsertCompetitionOverlay:competition_fee')}
          {...feeTexts(draft)}
          {...(panes.fees.isDropped && { subtitle: i18n.s('UpsertCompetitionOverlay:fee_dropped') })}
          action={() => panes.open(Pane.RegistrationFee)}
        />
        <Row
          icon="ico-globe"
          title={i18n.s('UpsertMeetOverlay:privacy')}
          value={i18n.s(draft.privacy === CompetitionPrivacy.Public ? 'common:public' : 'common:private')}
          action={() => panes.open(Pane.Privacy)}
        />
      </Band>
    );
  },
);
