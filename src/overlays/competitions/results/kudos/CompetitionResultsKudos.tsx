/*
 * Shows a competition's kudos grouped by dimension, with a button for giving some when the rules
 * allow it. A loader fetches them, and each visit to the tab can trigger it again through the
 * subscription made in `init`. Rendering does not use the loader's result but reads
 * `competition.kudos`, so a load shows up only by way of the competition itself.
 */
import { KudoReferenceType } from 'contract';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Loader } from '~/common/loading';
import { BaseComponent } from '~/components/base';
import { groupKudos } from '~/components/kudos/groupKudos';
import { KudosLoading } from '~/components/kudos/KudosLoading';
import { LoaderPane } from '~/components/loading';
import type { OnVisit } from '~/components/tabs';
import { Button, Colors, Footer, Images, scale, Text } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { ResultsEmptyState } from '../ResultsEmptyState';
import { mayGiveKudos } from '../rules';
import { CompetitionResultsKudoSection } from './CompetitionResultsKudoSection';

interface Props {
  competition: Competition;
  onVisit: OnVisit;
}

/** Who received kudos in the competition, by dimension. */
export class CompetitionResultsKudos extends BaseComponent<Props> {
  /**
   * `cached` points at the kudos the competition already holds, the same ones that `renderKudos`
   * draws.
   */
  private readonly loader = new Loader({
    load: () =>
      this.stores.services.kudos.loadKudosByReference(
        KudoReferenceType.Competition,
        this.props.competition.id,
      ),
    cached: () => this.props.competition.kudos,
  });

  /**
   * Ends the visit subscription. It is unset until `init` has run.
   */
  private stop?: () => void;

  /**
   * Hands over the load function itself rather than calling it, so the tab's visits decide when
   * loading happens.
   */
  override async init(): Promise<void> {
    this.stop = this.props.onVisit(this.loader.load);
  }

  /**
   * Without this the tab could go on calling the loader of a removed pane. The optional call
   * covers a pane destroyed before `init` ran.
   */
  override async destroy(): Promise<void> {
    this.stop?.();
  }

  private readonly onShowGiveKudos = () =>
    this.stores.services.navigation.post(
      `/overlays/street-creds/give-competition-kudos/${this.props.competition.id}`,
    );

  override template() {
    return (
      <LoaderPane loader={this.loader} skeleton={<KudosLoading />}>
        {() => this.renderKudos()}
      </LoaderPane>
    );
  }

  /**
   * Works out the groups and the give button once, then places the button either inside the empty
   * state or in the footer. When the user may not give kudos, `giveButton` is false, which React
   * renders as nothing.
   */
  private renderKudos() {
    const { competition } = this.props;
    const groups = groupKudos(competition.kudos);
    const giveButton = mayGiveKudos(competition, this.stores.states.user.userId) && (
      <Button
        size="sm"
        fullWidth={false}
        label={i18n.s('activity:cta.give_kudos')}
        onPress={this.onShowGiveKudos}
      />
    );
    // The button is offered here too, so someone can give the first kudos of a competition.
    if (!groups.length)
      return (
        <ResultsEmptyState picture={Images.ribbon()} text={i18n.s('CompetitionResultsPane:no_kudos')}>
          {giveButton}
        </ResultsEmptyState>
      );
    // The footer exists only together with its button, so users who cannot give kudos, or already
    // have, see just the list.
    return (
      <View style={styles.pane}>
        <ScrollView>
          {groups.map((group) => (
            <CompetitionResultsKudoSection
              key={group.dimension.key}
              competition={competition}
              group={group}
            />
          ))}
        </ScrollView>
        {giveButton && (
          <Footer style={styles.bar}>
            <Text size={14} color={Colors.DARKGRAY} style={styles.note}>
              {i18n.s('CompetitionDetailOverlay:competition_has_ended')}
            </Text>
            {giveButton}
          </Footer>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  pane: { flex: 1, backgroundColor: Colors.WHITE },
  bar: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  note: { flex: 1 },
});
