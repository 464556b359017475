import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { OverlayHeader } from '~/components/ui';
import { GenerateMatchesPreview } from './GenerateMatchesPreview';
import { GenerateMeetFooter } from './GenerateMeetFooter';
import { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { GeneratorSettings } from './GeneratorSettings';
import { MatchGeneration } from './MatchGeneration';

/** Sets up, previews and saves the matches that the server generates for a meet. */
export default class GenerateMeetMatchesOverlay extends BaseOverlay<{ meetId: string }> {
  private readonly meet = this.stores.states.meets.getByMeetId(Number(this.route.data.meetId));
  private readonly model = this.meet && new GenerateMeetMatchesModel(this.meet);
  private readonly generation = this.model && new MatchGeneration(this.model);
  private dispose?: () => void;

  override async init(): Promise<void> {
    if (!this.model || !this.generation) return;
    const stopWatching = this.model.watch();
    const ad = this.stores.services.ads.thirdParty.getInterstitialAd(this.model.meet.sportId);
    this.generation.ad = ad;
    this.dispose = () => {
      stopWatching();
      ad?.dispose();
    };
    await this.onActive();
  }

  override async onActive(): Promise<void> {
    await this.model?.onActive();
  }

  override async destroy(): Promise<void> {
    this.dispose?.();
  }

  override template() {
    const { model, generation } = this;
    const isPreviewing = Boolean(model?.canGenerate && generation?.showPreview);
    return (
      <View style={styles.page}>
        <View style={[styles.page, isPreviewing && styles.hidden]}>
          <OverlayHeader title={i18n.s('MeetMatches:setup_matches')} showBackButton onBack={this.close} />
          {model && <GeneratorSettings model={model} />}
        </View>
        {model?.canGenerate && generation && (
          <>
            {isPreviewing && <GenerateMatchesPreview model={model} matches={generation.preview} />}
            <GenerateMeetFooter model={model} generation={generation} />
          </>
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  hidden: { display: 'none' },
});
