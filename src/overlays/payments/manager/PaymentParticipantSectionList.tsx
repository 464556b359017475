import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamBib } from '~/components/participants';
import { Colors, EmptyState, FlashList, Images, scale, SvgIcon, Tappable, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { PaymentParticipantItem } from './PaymentParticipantItem';
import { CANT_GO, UNASSIGNED } from './paymentSections';
import type { PaymentsManagerModel } from './PaymentsManagerModel';

export const PaymentParticipantSectionList = observer(
  ({ model, meet }: { model: PaymentsManagerModel; meet: Meet }) => {
    const { items, loader } = model;
    const isEverybodyPaid = model.notPaid && !model.receiptOnly;
    return (
      <FlashList
        data={items}
        keyExtractor={({ key }) => key}
        getItemType={({ type }) => type}
        stickyHeaderIndices={items.flatMap(({ type }, index) => (type === 'header' ? [index] : []))}
        refreshing={loader.isRefreshing}
        onRefresh={loader.refresh}
        contentContainerStyle={styles.content}
        renderItem={({ item }) =>
          item.type === 'header' ? (
            <SectionHeader model={model} sectionKey={item.key} count={item.count} />
          ) : (
            <PaymentParticipantItem model={model} meet={meet} participant={item.participant} />
          )
        }
        ListEmptyComponent={
          <View style={styles.empty}>
            <EmptyState
              picture={Images.bigReceipt()}
              title={i18n.s(isEverybodyPaid ? 'payment:all_paid' : 'meets:no_receipt')}
            />
          </View>
        }
      />
    );
  },
);

interface HeaderProps {
  model: PaymentsManagerModel;
  sectionKey: string;
  count: number;
}

const SectionHeader = observer(({ model, sectionKey, count }: HeaderProps) => {
  const isTeam = model.grouping === 'by_teams' && sectionKey !== CANT_GO;
  const isCollapsed = model.collapsedKeys.has(sectionKey);
  return (
    <Tappable
      aria-expanded={!isCollapsed}
      style={styles.header}
      onPress={() => model.onToggleSection(sectionKey)}
    >
      {isTeam && sectionKey !== UNASSIGNED && <TeamBib teamId={sectionKey} align="center" />}
      <Text size={14} weight={800} style={styles.title}>
        {`${i18n.s(isTeam ? `teams:${sectionKey}` : `meets:${sectionKey}`)} · ${count}`}
      </Text>
      <SvgIcon name={isCollapsed ? 'ico-arrow-up' : 'ico-arrow-down'} size={14} />
    </Tappable>
  );
});

const styles = StyleSheet.create({
  content: { paddingBottom: scale(32) },
  empty: { paddingTop: scale(64) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(8),
    minHeight: 44,
    paddingHorizontal: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  title: { flex: 1 },
});
