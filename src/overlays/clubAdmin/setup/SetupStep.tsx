/*
 * Lays out a page of the club setup: a large header, scrolling content and, where wanted, a footer
 * and a round arrow. The pages decide through the optional props which of these parts appear.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SlottedKeyboardAwareScrollView } from '~/components/forms';
import { CircularRightArrowButton, Colors, OverlayLargeHeader, scale } from '~/components/ui';

/**
 * An arrow given as false is allowed so that a page can pass `isValid && form.button()` directly.
 */
interface Props {
  title: string;
  subtitle?: string;
  /**
   * Leaving it out hides the back button and adds space above the title instead.
   */
  onBack?: () => void;
  /** The round arrow. Leave it out while the question is unanswered. */
  next?: { onPress: () => unknown; isBusy?: boolean } | false;
  /**
   * Stands apart from the arrow; a page whose footer holds the answers can omit `next`.
   */
  footer?: ReactNode;
  children: ReactNode;
}

/** One question per page. The arrow stays above the keyboard. */
export const SetupStep = ({ title, subtitle, onBack, next, footer, children }: Props) => (
  <View style={styles.page}>
    <OverlayLargeHeader
      borderLess
      title={title}
      subtitle={subtitle}
      showBackButton={Boolean(onBack)}
      onClose={onBack}
      style={!onBack && styles.withoutBack}
    />
    <SlottedKeyboardAwareScrollView
      contentStyle={styles.content}
      footer={footer}
      bottomFloatComponent={next && <CircularRightArrowButton {...next} style={styles.next} />}
    >
      {children}
    </SlottedKeyboardAwareScrollView>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  withoutBack: { paddingTop: scale(32) },
  content: { gap: scale(16), padding: scale(16) },
  next: { alignSelf: 'flex-end', marginRight: scale(16) },
});
