/*
 * Covers the app with a loading veil whenever other code asks for it. On init it registers itself
 * with the UI service, whose callers then reach onToggle, and that sets the two observables the
 * template draws from.
 */
import { observable, observableRef, runInAction } from 'mobx';
import { StyleSheet } from 'react-native';
import { scale, verticalScale } from '~/common/scaling';
import { TransitionConfig, TransitionTypes } from '~/common/transitions';
import { BaseComponent } from '~/components/base';
import { Transition } from '~/components/base/Transition';
import { Image, Images, Text, announce } from '~/components/ui';
import type { GlobalLoaderWidget } from '~/stores/app';

const ENTER = new TransitionConfig(TransitionTypes.FADE_IN, 600);

/** A yellow loading overlay that blocks the whole app. */
export class GlobalLoader extends BaseComponent implements GlobalLoaderWidget {
  @observable accessor active = false;
  @observableRef accessor text: string | undefined;

  override async init() {
    this.stores.services.app.ui.setGlobalLoaderRef(this);
  }

  /**
   * Without arguments this flips the current state. A call without text also clears the previous
   * text, and both fields change in one action, so that no draw mixes old and new.
   */
  onToggle(active = !this.active, text?: string) {
    if (active && text) announce(text);
    runInAction(() => {
      this.active = active;
      this.text = text;
    });
  }

  /**
   * The veil fades in over 600 ms but disappears at once, as no leave transition is given.
   */
  override template() {
    if (!this.active) return null;
    return (
      <Transition enter={ENTER} style={styles.veil}>
        <Image source={Images.loaderBlue()} loadingDisabled containStyles={styles.dots} />
        <Text role="status" size={14} align="center">
          {this.text}
        </Text>
      </Transition>
    );
  }
}

const styles = StyleSheet.create({
  veil: {
    position: 'absolute',
    inset: 0,
    zIndex: 50,
    alignItems: 'center',
    justifyContent: 'center',
    gap: verticalScale(8),
    paddingBottom: verticalScale(128),
    backgroundColor: 'rgba(254, 188, 23, 0.95)',
  },
  dots: { width: scale(52), height: scale(52) },
});
