/*
 * Lets the user pick one of the device's writable calendars and keeps its id in local storage.
 * onActive checks access, loads the list and reads the stored id. The template then shows either a
 * text that explains an empty list or a radio group with one card per calendar. A press updates
 * both the storage and the observable, so the mark moves at once and the next onActive finds the
 * same choice.
 */
import { observable, observableRef, runInAction } from 'mobx';
import { LayoutAnimation, ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { LocalsStorageKeys } from '~/common/storage';
import { BaseOverlay } from '~/components/base';
import { cardStyle, CheckBox, OverlayLargeHeader, Text, Touchable } from '~/components/ui';
import type { DeviceCalendar } from '~/platform/calendar';
import { links } from '~/platform/links';

/** Chooses the device calendar that the user's meets are saved to. */
export default class CalendarSettingsOverlay extends BaseOverlay {
  /** Null until loaded. */
  @observableRef accessor calendars: readonly DeviceCalendar[] | null = null;
  /**
   * Mirrors the id stored under CalendarId. If it matches none of the loaded calendars, no card is
   * marked.
   */
  @observable accessor selectedCalendarId: string | null = null;
  /**
   * Tells two empty lists apart: true means that there is no writable calendar, false that access
   * is denied. The initial value is not shown, because renderEmpty runs only once calendars is
   * set, and both are set together.
   */
  @observable accessor isAccessGranted = true;

  /** Also runs on return from the system settings, where access may have been granted. */
  override async onActive() {
    const { calendar } = this.stores.services.app;
    const isAccessGranted = await calendar.checkPermissions(false, true);
    // Without access the calendars are not queried. The empty array, unlike null, counts as loaded
    // and so lets renderEmpty explain the denial.
    const calendars = isAccessGranted ? await calendar.findCalendar() : [];
    // The code after an await no longer belongs to an action. Grouping the three writes also keeps
    // a render from seeing the new list with the old access flag.
    runInAction(() => {
      this.isAccessGranted = isAccessGranted;
      // Meets are saved to the chosen calendar, so one that refuses changes would be of no use.
      this.calendars = calendars.filter(({ allowsModifications }) => allowsModifications);
      this.selectedCalendarId = this.storage.locals.peek(LocalsStorageKeys.CalendarId);
    });
  }

  private readonly onSelectCalendar = ({ id }: DeviceCalendar) => {
    // Has to come before the observable changes, since it animates the next layout, which is the
    // one where the mark moves to another card.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    this.storage.locals.put(LocalsStorageKeys.CalendarId, id);
    this.selectedCalendarId = id;
  };

  private readonly renderCalendar = (calendar: DeviceCalendar) => {
    // Reading the observable during render is what moves the mark after a press. The check box is
    // hidden from screen readers because aria-checked already tells them the state.
    const isSelected = calendar.id === this.selectedCalendarId;
    return (
      <Touchable
        key={calendar.id}
        role="radio"
        aria-checked={isSelected}
        style={[cardStyle, styles.calendar]}
        onPress={() => this.onSelectCalendar(calendar)}
      >
        <View style={[styles.stripe, { backgroundColor: calendar.color ?? Colors.BLUE }]} />
        <Text size={14} style={styles.title}>
          {calendar.title}
        </Text>
        {isSelected && (
          <View aria-hidden style={styles.mark}>
            <CheckBox selected size={scale(28)} color={Colors.YELLOW} />
          </View>
        )}
      </Touchable>
    );
  };

  private renderEmpty() {
    if (this.isAccessGranted) return <Text type="body">{i18n.s('calendars:no_calendars')}</Text>;
    return (
      <Text type="body">
        {i18n.s('calendars:permission_denial')}{' '}
        <Text type="body" weight={700} color={Colors.BLUE} role="link" onPress={links.openSettings}>
          {i18n.s('common:goto_setting')}
        </Text>
      </Text>
    );
  }

  override template() {
    // Null matches neither branch below, so the page shows just its header while loading instead
    // of a premature text about missing calendars.
    const { calendars } = this;
    return (
      <View style={styles.page}>
        <OverlayLargeHeader
          title={i18n.s('CalendarSettingOverlay:title')}
          showBackButton
          onClose={this.close}
        />
        <ScrollView contentContainerStyle={styles.content}>
          {calendars && !calendars.length && this.renderEmpty()}
          {calendars && calendars.length > 0 && (
            <>
              <Text type="body" italics color={Colors.DARKGRAY}>
                {i18n.s('CalendarSettingOverlay:description')}
              </Text>
              <View
                role="radiogroup"
                aria-label={i18n.s('CalendarSettingOverlay:title')}
                style={styles.calendars}
              >
                {calendars.map(this.renderCalendar)}
              </View>
            </>
          )}
        </ScrollView>
      </View>
    );
  }
}

/**
 * The negative margin of `stripe` cancels the card's vertical padding of 12, so the colour runs
 * the full height and `overflow` clips it at the corners. The margin of `mark` makes the check box
 * of 28 count as 28 - 2 × 6 = 16 in the card's height.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.LIGHTBLUE },
  content: { gap: verticalScale(14), padding: scale(12), paddingTop: verticalScale(16) },
  calendars: { gap: scale(12) },
  calendar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    minHeight: scale(56),
    paddingVertical: scale(12),
    paddingRight: scale(14),
    overflow: 'hidden',
  },
  stripe: { alignSelf: 'stretch', width: scale(6), marginVertical: -scale(12) },
  title: { flex: 1 },
  mark: { pointerEvents: 'none', marginVertical: -scale(6) },
});
