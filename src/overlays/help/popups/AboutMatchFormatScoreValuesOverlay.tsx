/*
 * Turns five result keys into terms with descriptions and shows them in a DefinitionsCard. The
 * terms take the sport from the route data into account, while the descriptions do not depend on
 * it.
 */
import type { Sport } from 'contract';
import i18n, { sportText } from '~/common/i18n';
import { BasePopup } from './BasePopup';
import { DefinitionsCard } from './DefinitionsCard';

/**
 * Each key must exist in two places: 'draw' needs 'UpsertMatchFormatOverlay:draw' and
 * 'AboutMatchFormatScoreValuesOverlay:draw.description'.
 */
const RESULTS = ['standard_win', 'standard_loss', 'draw', 'tiebreaker_win', 'tiebreaker_loss'];

/** Explains the five point values of a competition's match format. */
export default class AboutMatchFormatScoreValuesOverlay extends BasePopup<{ sport?: Sport }> {
  override template() {
    return (
      <DefinitionsCard
        title={i18n.s('AboutMatchFormatScoreValuesOverlay:score_values')}
        definitions={RESULTS.map((result) => ({
          term: sportText(this.route.data.sport, `UpsertMatchFormatOverlay:${result}`),
          description: i18n.s(`AboutMatchFormatScoreValuesOverlay:${result}.description`),
        }))}
        onClose={this.close}
      />
    );
  }
}
