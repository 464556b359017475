import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { Fact } from '~/components/details/Fact';
import { Colors, OverlayHeader, scale } from '~/components/ui';

export default class RequestSupportCompetitionOverlay extends BaseOverlay<{ competitionId: string }> {
  override statusBarColor: string = Colors.PALEYELLOW;

  private readonly onRecalculating = async () => {
    const { app, competitions } = this.stores.services;
    app.ui.toggleLoader(true, i18n.s('competitions:recalculate'));
    const { isSuccess } = await competitions.competition
      .onResolveCompetition(this.route.data.competitionId)
      .finally(() => app.ui.toggleLoader(false));
    if (isSuccess) await this.close();
  };

  private readonly onSendFeedback = () =>
    void this.stores.services.navigation.post('/overlays/help/send-feedback/other');

  override template() {
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('common:request_support')}
          showBackButton
          shadow={false}
          onBack={this.close}
          style={styles.header}
        />
        <View style={styles.card}>
          <Fact
            icon="ico-elimination"
            text={i18n.s('competitions:recalculate')}
            note={i18n.s('competitions:recalculate.description')}
            onPress={this.onRecalculating}
          />
        </View>
        <View style={styles.card}>
          <Fact
            icon="ico-write"
            text={i18n.s('common:get_in_touch')}
            note={i18n.s('common:get_in_touch.description')}
            onPress={this.onSendFeedback}
          />
        </View>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: scale(12), backgroundColor: Colors.PALEYELLOW },
  header: { backgroundColor: Colors.PALEYELLOW },
  card: {
    marginHorizontal: scale(16),
    paddingVertical: scale(6),
    borderRadius: scale(16),
    backgroundColor: Colors.WHITE,
  },
});
