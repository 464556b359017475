import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { BaseOverlay } from '~/components/base';
import { LoaderPane } from '~/components/loading';
import { UnavailablePageSharedComponent } from '~/components/pages';
import { Colors, FilterChip, OverlayHeader, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import { PaymentParticipantSectionList } from './PaymentParticipantSectionList';
import type { Grouping } from './paymentSections';
import { PaymentsManagerModel } from './PaymentsManagerModel';

const GROUPINGS: readonly Grouping[] = ['by_status', 'by_teams'];

/** The organisers' overview of who has paid. Only meets track payments, so no other context has a list. */
export default class PaymentsManagerOverlay extends BaseOverlay<{ context: string; contextId: string }> {
  private readonly isMeet = this.route.data.context === 'meet';
  private readonly model = new PaymentsManagerModel(Number(this.route.data.contextId));

  override async onActive() {
    if (this.isMeet) await this.model.loader.load();
  }

  private readonly onFilter = () =>
    this.stores.services.app.ui.showActionSheet({
      title: i18n.s('PaymentsManagerOverlay:title'),
      options: GROUPINGS.map((key) => ({
        key,
        text: i18n.s(`common:${key}`),
        selected: key === this.model.grouping,
        action: () => void (this.model.grouping = key),
      })),
    });

  override template() {
    const { model } = this;
    const { meet } = model;
    if (!this.isMeet || (!meet && model.loader.state === 'loaded'))
      return <UnavailablePageSharedComponent onBack={this.close} />;
    const date = meet?.startDateTimeLocalMoment.format(
      i18n.s('MeetDetailOverlay:meet_start_date_time_format'),
    );
    return (
      <View style={styles.page}>
        <OverlayHeader
          title={i18n.s('PaymentsManagerOverlay:title')}
          subtitle={meet?.name}
          shadow={false}
          showBackButton
          onBack={this.close}
          renderBottom={() => (
            <Text type="note" align="center">
              {date}
            </Text>
          )}
        />
        <LoaderPane loader={model.loader}>
          {() =>
            meet && (
              <>
                {this.renderFilters()}
                <PaymentParticipantSectionList model={model} meet={meet} />
              </>
            )
          }
        </LoaderPane>
      </View>
    );
  }

  private renderFilters() {
    const { model } = this;
    return (
      <View style={styles.filters}>
        <FilterChip
          label={i18n.s('payment:receipt_only')}
          isOn={model.receiptOnly}
          onPress={() => (model.receiptOnly = !model.receiptOnly)}
        />
        <FilterChip
          label={i18n.s('common:unpaid')}
          isOn={model.notPaid}
          onPress={() => (model.notPaid = !model.notPaid)}
        />
        <Touchable style={styles.grouping} onPress={this.onFilter}>
          <Text size={12} weight={700}>
            {i18n.s(`common:${model.grouping}`)}
          </Text>
          <SvgIcon name="ico-arrow-down-fill" size={10} />
        </Touchable>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  filters: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: scale(8),
    paddingHorizontal: scale(16),
    paddingVertical: scale(6),
  },
  grouping: { flexDirection: 'row', alignItems: 'center', gap: scale(4), minHeight: 44, marginLeft: 'auto' },
});
