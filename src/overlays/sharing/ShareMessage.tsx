/*
 * Shows a message in a box, selectable so that a part of it can be taken, above a button that
 * leaves the copying to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button, Text } from '~/components/ui';

/**
 * onCopy passes no text, so the caller must copy the same message that it handed in.
 */
interface Props {
  message: string;
  onCopy: () => void;
}

/** A ready-made invitation, to be pasted anywhere. */
export const ShareMessage = ({ message, onCopy }: Props) => (
  <View style={styles.block}>
    <View style={styles.box}>
      <Text type="body" selectable>
        {message}
      </Text>
    </View>
    <Button
      iconLeft="ico-copy"
      label={i18n.s('ShareActionSheetOverlay:share_message.cta')}
      onPress={onCopy}
    />
  </View>
);

const styles = StyleSheet.create({
  block: { gap: verticalScale(10), paddingHorizontal: scale(16), marginBottom: verticalScale(12) },
  box: { padding: scale(14), borderRadius: scale(16), backgroundColor: Colors.LIGHTBLUE },
});
