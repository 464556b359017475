import { observable } from 'mobx';
import { Platform, StyleSheet, View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { safeTopSpace, scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { Text, useAnnouncement } from '~/components/ui';
import { ConnectionStatus } from '~/stores/app';

/** A grace period for the initial connection, during which a banner would usually be wrong. */
const GRACE_PERIOD = 2000;
/** The Dynamic Island is centred like the text, so the text must start below its bottom edge. */
const ISLAND_END = (initialWindowMetrics?.insets.top ?? 0) - 11;

/** The banner for being offline or reconnecting. */
export class NetworkComponent extends BaseComponent {
  @observable accessor loading = true;

  override async init() {
    setTimeout(() => (this.loading = false), GRACE_PERIOD);
  }

  override template() {
    // Browsers announce changes only in a live region that already exists.
    return (
      <View aria-live={Platform.select({ web: 'polite' })} style={styles.region}>
        {!this.loading && this.renderBar()}
      </View>
    );
  }

  private renderBar() {
    const { connectionStatus } = this.stores.states.app;
    if (connectionStatus === ConnectionStatus.NoInternet)
      return <Bar text={i18n.s('app:no_internet')} ground={Colors.RED} ink={Colors.WHITE} />;
    if (connectionStatus === ConnectionStatus.Reconnecting)
      return <Bar text={i18n.s('app:reconnecting')} ground={Colors.YELLOW} ink={Colors.BLACK} />;
    return null;
  }
}

function Bar({ text, ground, ink }: { text: string; ground: string; ink: string }) {
  useAnnouncement(text);
  return (
    <View role="status" style={[styles.bar, { backgroundColor: ground }]}>
      <Text size={13} weight={700} align="center" color={ink}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  /** Above the pages, which leave room for one line. */
  region: { position: 'absolute', zIndex: 1000, top: 0, left: 0, right: 0 },
  bar: {
    paddingTop: Math.max(safeTopSpace, ISLAND_END) + verticalScale(2),
    paddingBottom: verticalScale(3),
    paddingHorizontal: scale(16),
  },
});
