import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { DeleteReceiptButton, type MeetPaymentModel, ReceiptPhoto } from '~/components/payments';
import { Colors, LinkButton, scale, Text } from '~/components/ui';

/** The payer's receipt, with the controls to replace and delete it. */
export const ProofOfPayment = observer(({ model }: { model: MeetPaymentModel }) => {
  const { canChange, isDeleting, isUploading, media } = model;
  if (!media) return null;
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <Text size={14} weight={700} uppercase role="heading">
          {i18n.s('payment:proof_of_payment')}
        </Text>
        {canChange && !isUploading && !isDeleting && (
          <LinkButton label={i18n.s('common:upload')} onPress={model.onReplace} />
        )}
      </View>
      <View style={styles.photo}>
        <ReceiptPhoto media={media} />
        {canChange && !isUploading && <DeleteReceiptButton model={model} style={styles.delete} />}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { paddingHorizontal: scale(16), paddingTop: scale(4) },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
  photo: {
    aspectRatio: 3 / 4,
    borderRadius: scale(16),
    overflow: 'hidden',
    backgroundColor: Colors.LIGHTBLUE,
  },
  delete: { position: 'absolute', top: scale(8), right: scale(8), backgroundColor: Colors.WHITE },
});
