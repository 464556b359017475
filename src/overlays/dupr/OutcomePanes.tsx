import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { Transition } from '~/components/base/Transition';
import { Button, Sticker, Text, TopSpace } from '~/components/ui';
import { DUPRCard } from './DUPRCard';

/** Each part appears after the one before it. */
const FADE_IN = new TransitionConfig(TransitionTypes.FADE_IN, 300);
const FADE_IN_NEXT = new TransitionConfig(TransitionTypes.FADE_IN, 600);
const FADE_IN_LAST = new TransitionConfig(TransitionTypes.FADE_IN, 900);

/** The status bar stays dark, as on the first pane. */
const Pane = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>
    <TopSpace color={Colors.DARKBLUE} />
    <View role="status" style={styles.content}>
      {children}
    </View>
  </View>
);

export const SyncingPane = () => (
  <Pane>
    <Sticker sticker="pickleball.waiting" style={styles.sticker} />
    <Text size={20} weight={700} align="center" color={Colors.BLUE}>
      {i18n.s('dupr:syncing')}
    </Text>
  </Pane>
);

export const SuccessPane = ({ userId, onDone }: { userId: number | null; onDone: () => void }) => (
  <Pane>
    <Transition enter={FADE_IN}>
      <DUPRCard userId={userId} />
    </Transition>
    <Transition enter={FADE_IN_NEXT}>
      <Text type="largeTitle" align="center" role="heading">
        {i18n.s('dupr:success')}
      </Text>
      <Text type="body" align="center" color={Colors.DARKGRAY}>
        {i18n.s('dupr:next_steps')}
      </Text>
    </Transition>
    <Transition enter={FADE_IN_LAST}>
      <Button label={i18n.s('common:done')} onPress={onDone} />
    </Transition>
  </Pane>
);

export const FailedPane = ({ onRetry }: { onRetry: () => void }) => (
  <Pane>
    <Sticker sticker="pickleball.angry" style={styles.sticker} />
    <Text size={20} weight={700} align="center">
      {i18n.s('dupr:failed')}
    </Text>
    <Button label={i18n.s('common:try_again')} onPress={onRetry} />
  </Pane>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  content: {
    flex: 1,
    justifyContent: 'center',
    gap: verticalScale(16),
    paddingHorizontal: scale(16),
  },
  sticker: { alignSelf: 'center', width: scale(120), height: scale(120) },
});
