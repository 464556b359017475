import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { PageTabs, TabPanes, TabStrip } from '~/components/tabs';
import { BackButton, Colors, FailedLine, IconButton, scale, SvgIcon, Text, TopSpace } from '~/components/ui';
import { ActivityManagerMatches } from './ActivityManagerMatches';
import { ActivityManagerModel } from './ActivityManagerModel';
import { ActivityManagerPlayers } from './ActivityManagerPlayers';
import { DuprActivityConfirmSubmission } from './DuprActivityConfirmSubmission';
import { SubmissionResult } from './SubmissionResult';

/** Where organisers send the results of a pickleball meet or competition to DUPR. */
export default class DuprActivityManagerOverlay extends BaseOverlay<{ context: string; contextId: string }> {
  private readonly model = new ActivityManagerModel(this.route.data.context, this.route.data.contextId);
  private readonly tabs = new PageTabs<'players' | 'matches'>(this, {
    keys: () => ['players', 'matches'],
    title: (key) => i18n.s(key === 'players' ? 'common:players' : 'matches:matches'),
  });

  override async onActive() {
    await this.model.loader.load();
  }

  private readonly onMenu = () =>
    this.stores.services.app.ui.showActionSheet({
      title: 'DUPR',
      options: [
        {
          key: 'eligibility',
          icon: 'ico-reset',
          text: i18n.s('dupr:recalculate_eligibility'),
          action: this.model.onRecalculateEligibility,
        },
      ],
    });

  override template() {
    const { model, tabs } = this;
    const { loader, result } = model;
    if (result) return <SubmissionResult result={result} onDone={() => (model.result = null)} />;
    return (
      <View style={styles.page}>
        <TopSpace />
        <View style={styles.header}>
          <BackButton onPress={this.close} />
          <View style={styles.title}>
            <SvgIcon name="ico-dupr" size={28} color={Colors.DUPRBLUE} />
            <Text type="item" role="heading" align="center" numberOfLines={1}>
              {model.activity?.name ?? 'DUPR'}
            </Text>
          </View>
          <IconButton icon="ico-more" label={i18n.s('common:more')} onPress={this.onMenu} />
        </View>
        <LoaderPane loader={loader}>
          {() => (
            <>
              <TabStrip tabs={tabs} />
              {loader.hasFailed && <FailedLine text={i18n.s('common:error_occurs')} onRetry={loader.load} />}
              <TabPanes tabs={tabs}>
                {(key) =>
                  key === 'players' ? (
                    <ActivityManagerPlayers model={model} />
                  ) : (
                    <ActivityManagerMatches model={model} />
                  )
                }
              </TabPanes>
            </>
          )}
        </LoaderPane>
        {model.showConfirmSubmit && <DuprActivityConfirmSubmission model={model} />}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(6), paddingTop: scale(6) },
  title: { flex: 1, alignItems: 'center' },
});
