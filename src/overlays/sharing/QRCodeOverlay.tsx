/*
 * Shows a link as a QR code with logo, title and caption, and lets the user copy the link or share
 * the code as a picture. While the overlay is open and the app is in the foreground, the screen is
 * brightened; leaving the foreground or closing undoes that. The brightness changes run through
 * one chain of promises, so a quick switch cannot overtake the one before it. Sharing exports the
 * drawn SVG through a ref, prepares the picture and passes it on to the platform.
 */
import { observable, reaction } from 'mobx';
import { createRef } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import type Svg from 'react-native-svg';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Logger } from '~/common/logging';
import { safeBottomSpace, scale, verticalScale } from '~/common/scaling';
import { BaseOverlay } from '~/components/base';
import { Button, IconButton, Text, TopSpace } from '~/components/ui';
import { brighten } from '~/platform/brightness';
import { copyText } from '~/platform/clipboard';
import { photos } from '~/platform/photos';
import { sharePicture } from '~/platform/share';
import { ComponentState, type RouteRecord } from '~/stores/navigation';
import { QRCode } from './QRCode';
import { readAsData } from './readAsData';

/**
 * Before scaling. The card's centre below is computed from half of this plus the card's padding of
 * 12, so the court moves along when the size changes.
 */
const SIZE = 250;
/** Large enough to be printed. iOS draws the code only as large as on the screen, but in the screen's density. */
const PICTURE = Platform.OS === 'ios' ? Math.floor(scale(SIZE)) : 1000;

interface RouteData {
  /**
   * Encoded in the code, copied by the button and, without a caption, shown in shortened form.
   */
  uri: string;
  title: string;
  logo_uri: string;
  caption?: string;
}

/** Shows a link as a QR code, at full screen brightness. */
export default class QRCodeOverlay extends BaseOverlay<RouteData> {
  override statusBarColor = Colors.YELLOW;
  @observable accessor logo: string | null = null;
  private readonly code = createRef<Svg>();
  private stopWatching?: () => void;
  /**
   * Serialises brightness changes. While the brightness is raised, resolves to the function that restores it.
   */
  private brightness: Promise<(() => Promise<void>) | void> = Promise.resolve();

  /** An empty text cannot be encoded. */
  override async onNavigate(route?: RouteRecord<RouteData>): Promise<number | void> {
    if (route) this.onUpdateRoute(route);
    return this.route.data.uri ? ComponentState.Ready : ComponentState.Purge;
  }

  /**
   * The watching starts before the logo is awaited, so a slow logo does not delay the brightness.
   * Without fireImmediately, nothing would happen at opening, as a reaction otherwise waits for
   * the first change.
   */
  override async init(): Promise<void> {
    this.stopWatching = reaction(
      () => this.stores.states.app.appState === 'active',
      (isInForeground) => this.setBright(isInForeground),
      { fireImmediately: true },
    );
    // The code also works without its logo.
    const logo = await readAsData(this.route.data.logo_uri).catch(() => null);
    // Redraws the code with the logo in its centre; null leaves it plain.
    this.logo = logo;
  }

  /**
   * The order matters: once the reaction is stopped, no change of app state can queue another
   * raise behind the final restore. Awaiting the chain delays the end until that restore has run.
   */
  override async destroy(): Promise<void> {
    this.stopWatching?.();
    this.setBright(false);
    await this.brightness;
  }

  /**
   * Appends a step that first undoes what the previous one left and then raises the brightness if
   * asked. For true and then false, the first step finds nothing to restore and resolves to the
   * restoring function; the second calls it and resolves to undefined. A further false, as when
   * closing in the background, has nothing left to undo. The catch lets later steps run after a
   * failed one.
   */
  private setBright(isBright: boolean): void {
    this.brightness = this.brightness
      .then(async (restore) => {
        // Restoring comes before brightening, so that two raises in a row do not take the raised
        // level for the one to return to.
        await restore?.();
        return isBright ? brighten() : undefined;
      })
      .catch((error) => Logger.warn('BRIGHTNESS', error));
  }

  /**
   * The message waits for the copying, so it does not appear when that fails.
   */
  private readonly onCopyLink = async () => {
    await copyText(this.route.data.uri);
    this.stores.services.app.ui.indicate(i18n.s('common:copied'), undefined, 3000, undefined, 'top');
  };

  /**
   * The export reports through a callback, so the promise chain starts inside it, and its catch
   * covers preparing as well as sharing. Before the SVG is mounted the ref is null and a press
   * does nothing.
   */
  private readonly onShare = () => {
    const { title, caption } = this.route.data;
    this.code.current?.toDataURL(
      (png) => {
        // The export gives bare base64, so the data URL's prefix is added here.
        photos
          .prepare({ uri: `data:image/png;base64,${png}`, fileName: `${title}.jpeg` }, { quality: 0.9 })
          .then(({ uri }) => sharePicture({ uri, title, message: caption }))
          .catch((error) => Logger.warn('SHARE', error));
      },
      { width: PICTURE, height: PICTURE },
    );
  };

  override template() {
    // Without a caption the link stands in, stripped by the pattern's two branches: the leading
    // scheme with its slashes, and everything from the first question mark.
    const { uri, title, caption } = this.route.data;
    // The court background must move down with the code, below the status bar.
    const down = { marginTop: this.stores.states.app.ui.safeTopSpace };
    return (
      <View style={styles.page}>
        <View style={[styles.circle, down]} />
        <View style={[styles.line, down]} />
        <TopSpace extraSpace={4} />
        <IconButton
          icon="ico-cancel"
          size={22}
          label={i18n.s('common:close')}
          onPress={this.close}
          style={styles.cross}
        />
        <View style={styles.middle}>
          <View role="img" aria-label={uri} style={styles.card}>
            <QRCode ref={this.code} text={uri} size={scale(SIZE)} logo={this.logo} />
          </View>
          <Text type="largeTitle" align="center" role="heading" style={styles.title}>
            {title}
          </Text>
          <Text type="body" align="center" numberOfLines={2}>
            {caption ?? uri.replace(/^\w+:\/\/|\?.*$/g, '')}
          </Text>
        </View>
        <View style={styles.buttons}>
          <Button
            size="sm"
            type="blue-stroke"
            label={i18n.s('common:copy_url')}
            onPress={() => void this.onCopyLink()}
            style={styles.button}
          />
          <Button
            size="sm"
            iconLeft="ico-share"
            label={i18n.s('common:share_qr')}
            onPress={this.onShare}
            style={styles.button}
          />
        </View>
      </View>
    );
  }
}

const COURT = 'rgba(255, 255, 255, 0.55)';
/** Below the close button. The court's circle is centred on it, which keeps its line clear of the title. */
const CARD_CENTRE = 48 + verticalScale(40) + scale(SIZE / 2 + 12);

/**
 * The circle starts its radius of 158 above the card's centre and the line half its thickness of 4
 * above it, so both share that centre. They come first in the tree, so the card is drawn over
 * them.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: Colors.YELLOW },
  circle: {
    position: 'absolute',
    top: CARD_CENTRE - scale(158),
    alignSelf: 'center',
    width: scale(316),
    height: scale(316),
    borderWidth: scale(4),
    borderRadius: scale(158),
    borderColor: COURT,
  },
  line: {
    position: 'absolute',
    top: CARD_CENTRE - scale(2),
    width: '100%',
    height: scale(4),
    backgroundColor: COURT,
  },
  cross: { alignSelf: 'flex-start', marginLeft: scale(6) },
  middle: { flex: 1, alignItems: 'center', paddingTop: verticalScale(40), paddingHorizontal: scale(24) },
  card: {
    padding: scale(12),
    borderRadius: scale(24),
    backgroundColor: Colors.WHITE,
    boxShadow: `0 ${scale(16)}px ${scale(40)}px ${scale(-12)}px rgba(70, 55, 0, 0.45)`,
  },
  title: { marginTop: verticalScale(24) },
  buttons: {
    flexDirection: 'row',
    gap: scale(8),
    padding: scale(16),
    paddingBottom: safeBottomSpace + verticalScale(8),
  },
  button: { flex: 1, paddingHorizontal: scale(6) },
});
