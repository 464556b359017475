import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { window } from '~/common/scaling';

export interface AttachmentProps {
  /** Of a post or of a message. */
  attachment: { reference: string };
  /** Takes its width from here, or is as wide as in a conversation. */
  style?: StyleProp<ViewStyle>;
}

export const { attachmentStyle } = StyleSheet.create({ attachmentStyle: { width: window.width * 0.7 } });
