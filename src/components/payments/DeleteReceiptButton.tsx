/*
 * Shows a trash button that asks the payment model to delete the receipt, and a spinner in its
 * place while the deletion runs. The model confirms with the user first and calls `onDeleted` only
 * after a successful deletion.
 */
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, IconButton, LoadingMark, scale } from '~/components/ui';
import type { MeetPaymentModel } from './MeetPaymentModel';

interface Props {
  model: MeetPaymentModel;
  onDeleted?: () => void;
  style?: StyleProp<ViewStyle>;
}

export const DeleteReceiptButton = observer(({ model, onDeleted, style }: Props) =>
  model.isDeleting ? (
    <View style={[styles.disc, style]}>
      <LoadingMark size={20} />
    </View>
  ) : (
    <IconButton
      icon="ico-trash"
      color={Colors.RED}
      label={i18n.s('common:delete')}
      style={[styles.disc, style]}
      onPress={() => model.onDelete(onDeleted)}
    />
  ),
);

/**
 * The button and the spinner share this disc, so swapping them does not move the layout.
 */
const styles = StyleSheet.create({
  disc: {
    width: scale(44),
    height: scale(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(44),
  },
});
