/*
 * Looks up a sport from the route data and lists its stats with translated names and descriptions
 * in a DefinitionsCard. When a single stat is asked for, the title is hidden.
 */
import i18n from '~/common/i18n';
import { Storage } from '~/common/storage';
import { SPORT_ICON_MAP } from '~/components/ui';
import { BasePopup } from './BasePopup';
import { DefinitionsCard } from './DefinitionsCard';

/** Defines all match stats of a sport, or the one that `statId` names. */
export default class AboutMatchStatsOverlay extends BasePopup<{ sportId: string; statId?: string }> {
  override template() {
    const { sportId, statId } = this.route.data;
    const sport = Storage.sports.getSportById(Number(sportId));
    // Route values are strings and are converted to compare with numeric ids: a `statId` of '7'
    // keeps just the stat with id 7. An unknown sport gives undefined, which becomes an empty list
    // below.
    const definitions = sport?.stats
      .filter(({ id }) => !statId || id === Number(statId))
      .map((stat) => ({
        term: i18n.s(`sports:${sport.key}.stats.${stat.key}`),
        description: i18n.s(`sports:${sport.key}.stats.${stat.key}.description`),
      }));
    return (
      <DefinitionsCard
        title={i18n.s('AboutMatchStatsOverlay:stat_definitions')}
        hideTitle={Boolean(statId)}
        icon={sport ? SPORT_ICON_MAP[sport.key] : undefined}
        definitions={definitions ?? []}
        onClose={this.close}
      />
    );
  }
}
