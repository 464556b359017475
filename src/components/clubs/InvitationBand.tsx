/*
 * Shows the invitation text with two answers below it, and reports a press through the callbacks
 * without keeping any state of its own. The caller owns the loading flag and has to clear it to
 * bring the buttons back.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button, Image, Images, Text } from '~/components/ui';

interface Props {
  /**
   * While true, the loader takes the place of both buttons, so no second answer can be pressed.
   */
  isLoading: boolean;
  onAccept: () => void;
  onDecline: () => void;
}

/** Inline buttons to accept or decline a club invitation. */
export const InvitationBand = ({ isLoading, onAccept, onDecline }: Props) => (
  <View style={styles.band}>
    <Text size={13}>{i18n.s('groups:invited_to_group')}</Text>
    {isLoading ? (
      <Image source={Images.loaderBlue()} loadingDisabled align="center" style={styles.loader} />
    ) : (
      <View style={styles.answers}>
        <Button size="sm" label={i18n.s('common:accept')} onPress={onAccept} style={styles.answer} />
        <Button
          size="sm"
          type="blue-stroke"
          label={i18n.s('common:decline')}
          onPress={onDecline}
          style={styles.answer}
        />
      </View>
    )}
  </View>
);

/**
 * Both answers have a flex of 1, so they share the row equally whatever the length of their
 * labels.
 */
const styles = StyleSheet.create({
  band: {
    gap: verticalScale(6),
    paddingVertical: verticalScale(10),
    paddingHorizontal: scale(14),
    borderBottomLeftRadius: scale(15),
    borderBottomRightRadius: scale(15),
    backgroundColor: Colors.PALEYELLOW,
  },
  answers: { flexDirection: 'row', gap: scale(10) },
  answer: { flex: 1 },
  loader: { width: scale(38), height: scale(38) },
});
