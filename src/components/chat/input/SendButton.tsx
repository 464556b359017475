/*
 * Renders a send button whose icon and label both depend on whether there is text; what a press
 * does is left to onPress.
 */
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, Sticker, SvgIcon, Tappable } from '~/components/ui';

interface Props {
  hasText: boolean;
  /**
   * Sets aria-busy and turns the send icon gray; the sticker looks the same, and onPress is passed
   * on either way.
   */
  isBusy: boolean;
  onPress: () => void;
}

/** Sends the text, or the victory sticker when there is none. */
export const SendButton = ({ hasText, isBusy, onPress }: Props) => (
  <Tappable
    aria-label={hasText ? i18n.s('common:send') : i18n.s('common:reaction.awesome')}
    aria-busy={isBusy}
    onPress={onPress}
    style={styles.button}
  >
    {hasText ? (
      <SvgIcon name="ico-send-fill" size={27} color={isBusy ? Colors.GRAY : Colors.BLUE} />
    ) : (
      <Sticker sticker="victory" autoplay={false} style={styles.sticker} />
    )}
  </Tappable>
);

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  sticker: { width: scale(34), height: scale(34) },
});
