import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { LoaderPane } from '~/components/loading';
import type { OnVisit } from '~/components/tabs';
import { Button, Colors, IconButton, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { PaymentMethodInfo } from '~/stores/user';
import { copyPaymentDetail } from './copyPaymentDetail';
import { payLink, type Transfer } from './payLinks';
import { PaymentMethodCard } from './PaymentMethodCard';
import { PaymentMethodsModel } from './PaymentMethodsModel';

interface Props {
  userId: number;
  /** For the owner: cards open the form and can be deleted. */
  allowEdit?: boolean;
  /** For a payer: each card opens a pay link with these values, or copies its details. */
  transaction?: Transfer;
  containerStyle?: StyleProp<ViewStyle>;
  itemContainerStyle?: StyleProp<ViewStyle>;
  /** By default they load once. */
  onVisit?: OnVisit;
}

/** The ways to pay one user. */
export const PaymentMethodCards = observer((props: Props) => {
  const { userId, allowEdit, transaction, containerStyle, itemContainerStyle, onVisit } = props;
  // A model per user, so that a new collector never shows with the previous one's account.
  const model = useMemo(() => new PaymentMethodsModel(userId), [userId]);
  useEffect(() => {
    const { load } = model.loader;
    if (onVisit) return onVisit(load);
    void load();
  }, [model, onVisit]);

  const renderPayAction = (info: PaymentMethodInfo) => {
    const link = transaction && payLink(info, transaction);
    const label = i18n.s(link ? 'common:open' : 'common:copy');
    return (
      <Button
        type="blue-stroke"
        size="xs"
        fullWidth={false}
        label={label}
        aria-label={`${label} ${info.title}`}
        onPress={() => (link ? model.confirmOpen(info, link) : copyPaymentDetail(info.subName))}
      />
    );
  };
  const renderDelete = ({ id, title }: PaymentMethodInfo) => (
    <IconButton
      icon="ico-trash"
      color={Colors.RED}
      label={`${i18n.s('common:delete')} ${title}`}
      onPress={() => model.confirmDelete(id)}
    />
  );
  const renderCard = (info: PaymentMethodInfo) => {
    if (model.deletedIds.has(info.id)) return null;
    const isDeleting = model.deletingIds.has(info.id);
    const canEdit = allowEdit && !isDeleting;
    return (
      <PaymentMethodCard
        key={info.id}
        info={info}
        style={[itemContainerStyle, isDeleting && styles.deleting]}
        onPress={canEdit ? () => model.edit(info) : undefined}
        action={transaction ? renderPayAction(info) : canEdit && renderDelete(info)}
      />
    );
  };
  const noMethods = !allowEdit && (
    <Text type="body" color={Colors.DARKGRAY} style={styles.none}>
      {i18n.s('payment:no_methods')}
    </Text>
  );

  return (
    <LoaderPane loader={model.loader} unavailable={noMethods}>
      {(methods) => (
        <View style={containerStyle}>
          {methods.length ? methods.map(renderCard) : noMethods}
          {allowEdit && (
            <Touchable style={styles.add} onPress={() => model.edit()}>
              <SvgIcon name="ico-plus" size={14} color={Colors.BLUE} />
              <Text size={14} weight={700} color={Colors.BLUE}>
                {i18n.s('payment:add_payment_method')}
              </Text>
            </Touchable>
          )}
        </View>
      )}
    </LoaderPane>
  );
});

const styles = StyleSheet.create({
  deleting: { opacity: 0.5 },
  none: { paddingHorizontal: scale(16), paddingVertical: scale(8) },
  add: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: scale(6), minHeight: 44 },
});
