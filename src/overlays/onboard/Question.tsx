/*
 * Lays out a question page with a fixed header, a scrolling middle and an arrow floating over the
 * corner. It holds no state: the parent owns the answer and makes the arrow appear by passing
 * onNext. StepHeader gets no onSkip here, so these pages have no skip button.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { CircularRightArrowButton, Text } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import { StepHeader } from './StepHeader';

interface Props {
  /**
   * Used both for the page announcement and for the visible heading.
   */
  title: string;
  note: string;
  onBack: () => void;
  /** Omitted until an option is selected. */
  onNext?: () => void;
  children: ReactNode;
}

/** An onboarding page with one question, its options and a next button. */
export const Question = ({ title, note, onBack, onNext, children }: Props) => (
  <View style={styles.page}>
    <PageAnnouncement title={title} />
    <StepHeader onBack={onBack} />
    <ScrollView contentContainerStyle={styles.content}>
      <Text type="screenTitle" role="heading">
        {title}
      </Text>
      <Text type="body" color={Colors.DARKGRAY} style={styles.note}>
        {note}
      </Text>
      {children}
    </ScrollView>
    {onNext && <CircularRightArrowButton onPress={onNext} style={styles.next} />}
  </View>
);

/**
 * The larger bottom padding lets the last option scroll clear of the floating arrow; it overrides
 * the general padding on that side.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: { padding: scale(16), paddingBottom: scale(100) },
  note: { marginBottom: verticalScale(20) },
  next: { position: 'absolute', right: scale(16), bottom: safeBottomSpace + verticalScale(10) },
});
