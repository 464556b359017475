/*
 * Tells the user how long the maintenance is expected to last, and looks again at the server's
 * variables when the app is resumed. The state store supplies both the end time for the text and
 * the flag that decides whether to reload.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { spanInWords } from '~/common/time';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseOverlay } from '~/components/base';
import { Sticker, Text } from '~/components/ui';

/** Shown during server maintenance. Returning to the app checks whether it has ended. */
export default class MaintenanceOverlay extends BaseOverlay {
  override transitionIn = new TransitionConfig(TransitionTypes.FADE_IN);
  override transitionOut = new TransitionConfig(TransitionTypes.FADE_OUT);

  override async onResume() {
    // The flag below is read after this sync has finished; read earlier, it would still hold the
    // old value.
    await this.stores.services.app.syncVariables();
    if (!this.stores.states.app.inMaintenance) await this.stores.services.app.debug.resetCacheReload();
  }

  override template() {
    // The end time is in seconds, Date.now() in milliseconds. An end 90 seconds away gives 90,000;
    // one that is missing or already past gives a negative difference, which is raised to one
    // minute.
    const left = Math.max((this.stores.states.app.maintenanceEndAt ?? 0) * 1000 - Date.now(), MINUTE);
    return (
      <View style={styles.page}>
        <Sticker sticker="fitness.faster" style={styles.sticker} />
        <Text type="largeTitle" align="center" role="heading">
          {i18n.s('app:maintenance.title')}
        </Text>
        <Text type="body" align="center" color={Colors.DARKGRAY}>
          {i18n.s('app:maintenance.subtitle', { duration: spanInWords(left) })}
        </Text>
      </View>
    );
  }
}

const MINUTE = 60_000;

const styles = StyleSheet.create({
  sticker: { width: scale(178), height: scale(178), marginBottom: verticalScale(18) },
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(6),
    padding: scale(24),
    backgroundColor: Colors.WHITE,
  },
});
