import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { window } from '~/common/scaling';

export interface AttachmentProps {
  /** An attachment of a post or message. */
  attachment: { reference: string; accessToken?: string };
  /** Sets the width; the default is the width used in chats. */
  style?: StyleProp<ViewStyle>;
}

export const { attachmentStyle } = StyleSheet.create({ attachmentStyle: { width: window.width * 0.7 } });
