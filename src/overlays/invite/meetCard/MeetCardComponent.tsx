/*
 * Shows one meet as a pressable card, looked up in the store by its id. The init method starts a
 * load, and template draws whatever the store holds at that moment: nothing, the private card or
 * the full card. On the full card, lookOf picks the colours and label once per render; renderHead
 * takes the header colour from that result and the label on the edge takes the rest. Below the
 * header, the time column sits beside MeetCardInfoComponent.
 */
import { MeetPrivacy, MeetStatus } from 'contract';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { isToday } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { cardStyle, SvgIcon, Text, Touchable } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { SportDisc } from '~/components/sports/SportDisc';
import { type CardLook, isHappening, lengthOf, lookOf } from './cardLook';
import { MeetCardInfoComponent } from './MeetCardInfoComponent';
import { MeetCardSharedLiveIndicator } from './MeetCardSharedLiveIndicator';
import { PrivateMeetCard } from './PrivateMeetCard';

interface Props {
  /**
   * A string is accepted too: init turns it into a number for the load, while the store lookup
   * receives it as given.
   */
  meetId: number | string;
  /** Overrides the default action, which opens the meet. */
  onPress?: () => void;
  /** For lists that already show the date. */
  isHideDate?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A meet's card: name, time, place, participants and the user's status. */
export class MeetCardComponent extends BaseComponent<Props> {
  override async init(): Promise<void> {
    // The load is not awaited, so init finishes at once and a meet that is already in the store
    // need not wait for it.
    void this.stores.services.meets.loadMeetById(Number(this.props.meetId), false);
  }

  override template({ isHideDate, meetId, onPress, style }: Props) {
    const meet = this.stores.states.meets.getByMeetId(meetId);
    if (!meet) return null;
    // This check comes before anything reads the meet's details. The private card receives the
    // style but not onPress, so pressing it opens the meet's page even where the caller set
    // another action.
    if (meet.notAuthorized) return <PrivateMeetCard meetId={meet.id} style={style} />;
    const look = lookOf(meet);
    // Used when the caller gives no onPress. A given onPress is wrapped in a function without
    // parameters, so the caller's callback never sees the arguments of the press.
    const open = () => this.stores.services.navigation.post(`/overlays/meet-detail/${meet.id}`);
    return (
      <Touchable style={[cardStyle, styles.card, style]} onPress={onPress ? () => onPress() : open}>
        {this.renderHead(meet, look)}
        <View style={styles.body}>
          {this.renderTime(meet, isHideDate)}
          <MeetCardInfoComponent meet={meet} />
        </View>
        {look.i18nKey && (
          <View style={[styles.label, { backgroundColor: look.label }]}>
            <Text
              type="badge"
              numberOfLines={1}
              color={meet.status === MeetStatus.Cancelled ? Colors.RED : Colors.BLACK}
            >
              {i18n.s(look.i18nKey)}
            </Text>
          </View>
        )}
      </Touchable>
    );
  }

  /**
   * The group's name and the live line appear only when they apply, so the header's height varies.
   * The live line follows isHappening, which leaves out cancelled and past meets and those that
   * have not started.
   */
  private renderHead(meet: Meet, { head }: CardLook) {
    return (
      <View style={[styles.head, { backgroundColor: head }]}>
        <SportDisc sportId={meet.sportId} size={40} iconSize={22} color={Colors.WHITE} />
        <View style={styles.words}>
          <View style={styles.line}>
            <Text type="item" numberOfLines={2} style={styles.shrinks}>
              {meet.name}
            </Text>
            {meet.privacy === MeetPrivacy.Private && (
              <SvgIcon name="ico-lock" size={13} color={Colors.BLUE} />
            )}
          </View>
          {meet.groupRef && (
            <Text size={12} numberOfLines={1}>
              {meet.groupRef.name}
            </Text>
          )}
          {isHappening(meet) && (
            <View style={styles.line}>
              <Text size={11} weight={800} uppercase color={Colors.RED}>
                {i18n.s('HomeScreen:home_section_happening_meets_title')}
              </Text>
              <MeetCardSharedLiveIndicator />
            </View>
          )}
        </View>
      </View>
    );
  }

  /**
   * Hiding the date drops the first line only; the start time and the length stay. The length is
   * rounded by lengthOf: 6000 seconds are 1.67 hours, which shows as 1.5, and 600 seconds show as
   * 0.5, the minimum.
   */
  private renderTime(meet: Meet, isHideDate?: boolean) {
    const start = meet.ownStartLocalMoment;
    const startsToday = isToday(start);
    return (
      <View style={styles.time}>
        {!isHideDate && (
          <Text size={12} align="center" color={startsToday ? Colors.BLUE : Colors.BLACK}>
            {startsToday ? i18n.s('datetime:today') : start.format(i18n.s('MeetCard:date_format'))}
          </Text>
        )}
        <Text size={16} weight={800} align="center" numberOfLines={1}>
          {start.format(i18n.s('MeetCard:time_format'))}
        </Text>
        <Text type="note">{lengthOf(meet)}</Text>
      </View>
    );
  }
}

/**
 * The header rounds its own top corners. Clipping the whole card to a radius instead would cut off
 * the label that hangs over its top edge.
 */
const CORNER = scale(16);

/**
 * The card's top margin and the label's negative top are the same scaled 9, so the label rises as
 * far as the margin makes room. Change them together.
 */
const styles = StyleSheet.create({
  /** Room for the label that overlaps the top edge. */
  card: { marginTop: verticalScale(9) },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(11),
    padding: scale(12),
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
  },
  words: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(7) },
  shrinks: { flexShrink: 1 },
  body: { flexDirection: 'row' },
  time: {
    width: scale(86),
    alignItems: 'center',
    paddingVertical: scale(12),
    borderRightWidth: 1,
    borderRightColor: Colors.WHITEGRAY,
  },
  label: {
    position: 'absolute',
    top: verticalScale(-9),
    right: scale(14),
    maxWidth: '45%',
    paddingHorizontal: scale(10),
    paddingVertical: scale(2),
    borderRadius: scale(24),
  },
});
