/*
 * Renders the attendance and payment tags of one participant as chips that toggle on tap. The
 * `tags` getter picks the chips to offer from the scopes and the clock, `template` draws one
 * `TagChip` for each, and a tap goes through `onToggleTag` and `withTag` to the participant
 * service. The chips hold no state of their own: whether one is set is read from
 * `meetParticipant.tags` on each render, so the store decides what is shown. With `scrollEnabled`,
 * the layout of one chip also sets the first scroll position.
 */
import { MeetParticipantTag, MeetParticipantTagScopes } from 'contract';
import { type ComponentRef, createRef } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Colors, textColorOn } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getCurrentTimestamp } from '~/common/time';
import { BaseComponent } from '~/components/base';
import { SideScroll, Tappable, Text } from '~/components/ui';
import { type Meet, MEET_PARTICIPANT_TAG_UI, type MeetParticipant } from '~/stores/meets';

interface Props {
  meet: Meet;
  meetParticipant: MeetParticipant;
  /** Defaults to both scopes. */
  scopes?: readonly MeetParticipantTagScopes[];
  size?: number;
  /** One line that scrolls instead of rows that wrap. */
  scrollEnabled?: boolean;
  style?: StyleProp<ViewStyle>;
  onUpdate?: () => void;
}

const { CheckedIn, Dropper, Excused, Guest, Late, NoShow } = MeetParticipantTag;
const { Attendance, Payments } = MeetParticipantTagScopes;

const PAYMENT_TAGS: readonly MeetParticipantTag[] = [
  MeetParticipantTag.Paid,
  MeetParticipantTag.Membership,
  MeetParticipantTag.PunchCard,
  MeetParticipantTag.Refunded,
  MeetParticipantTag.Digital,
  MeetParticipantTag.Cash,
  MeetParticipantTag.FeeWaived,
  MeetParticipantTag.Unpaid,
];

/** Players arrive about this many seconds before the start. */
const ARRIVAL = 30 * 60;

/** Toggles the tapped tag. Tags of the same group are mutually exclusive. */
export function withTag(held: readonly MeetParticipantTag[], tag: MeetParticipantTag): MeetParticipantTag[] {
  // A second tap only removes the tag itself; the rest of its group stays unset.
  if (held.includes(tag)) return held.filter((other) => other !== tag);
  const { group } = MEET_PARTICIPANT_TAG_UI[tag];
  // Held tags of the same group drop out before the new one is added. With tags A and B in one
  // group and C in none, tapping B while A and C are held gives C, B. A tag without a group leaves
  // the others untouched.
  const others = group ? held.filter((other) => MEET_PARTICIPANT_TAG_UI[other].group !== group) : held;
  return [...others, tag];
}

/** The attendance and payment tags that hosts set on a participant. */
export class MeetParticipantTags extends BaseComponent<Props> {
  private readonly line = createRef<ComponentRef<typeof ScrollView>>();
  /** A single line starts there, so that it does not hide what was chosen. */
  private readonly firstSet = this.tags.find((tag) => this.props.meetParticipant.tags.includes(tag));

  get tags(): readonly MeetParticipantTag[] {
    const { meet, scopes = [Attendance, Payments] } = this.props;
    // A player who leaves during the cancellation freeze already counts as absent.
    const hasBegun = getCurrentTimestamp() > meet.startDateTime - ARRIVAL - meet.cancellationThreshold;
    // With a start at 36000 and a threshold of 7200, the full list appears after 36000 - 1800 -
    // 7200 = 27000, two and a half hours before the start. Until then only the two tags that make
    // sense in advance are offered.
    const attendance = hasBegun ? [NoShow, CheckedIn, Late, Excused, Dropper, Guest] : [Excused, Guest];
    return [
      ...(scopes.includes(Attendance) ? attendance : []),
      ...(scopes.includes(Payments) ? PAYMENT_TAGS : []),
    ];
  }

  /** An optimistic update. On failure the service shows the error and the tags are rolled back. */
  readonly onToggleTag = (tag: MeetParticipantTag) => {
    // The service gets the whole resulting list, not just the tapped tag. The request is not
    // awaited, so `onUpdate` runs before its outcome is known.
    const { meet, meetParticipant, onUpdate } = this.props;
    const tags = withTag(meetParticipant.tags, tag);
    void this.stores.services.meets.participant.updateParticipant(meet.id, { id: meetParticipant.id, tags });
    onUpdate?.();
  };

  /**
   * Only the chip of `firstSet` gets this handler, because its x is not known before layout.
   * `firstSet` is found once, at construction, so later taps do not choose another chip to scroll
   * to. When the chips wrap, the ref is empty and nothing scrolls.
   */
  private readonly reveal = ({ nativeEvent }: LayoutChangeEvent) =>
    this.line.current?.scrollTo({ x: nativeEvent.layout.x, animated: false });

  override template({ meetParticipant, size = 12, scrollEnabled, style }: Props) {
    const chips = this.tags.map((tag) => (
      <TagChip
        key={tag}
        tag={tag}
        size={size}
        isSet={meetParticipant.tags.includes(tag)}
        onPress={() => this.onToggleTag(tag)}
        onLayout={tag === this.firstSet ? this.reveal : undefined}
      />
    ));
    if (!scrollEnabled) return <View style={[styles.rows, style]}>{chips}</View>;
    return (
      <SideScroll ref={this.line} style={[styles.line, style]} contentContainerStyle={styles.row}>
        {chips}
      </SideScroll>
    );
  }
}

interface ChipProps {
  tag: MeetParticipantTag;
  size: number;
  isSet: boolean;
  onPress: () => void;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/**
 * `handlers` carries `onPress` and the optional `onLayout` to the `Tappable`, which is the element
 * whose position `reveal` needs. A set chip is filled with its tag's colour, so the text colour is
 * derived from that fill to stay readable.
 */
const TagChip = ({ tag, size, isSet, ...handlers }: ChipProps) => {
  const { color } = MEET_PARTICIPANT_TAG_UI[tag];
  return (
    <Tappable
      role="checkbox"
      aria-checked={isSet}
      {...handlers}
      style={[styles.chip, isSet && { borderColor: color, backgroundColor: color }]}
    >
      <Text size={size} align="center" color={isSet ? textColorOn(color) : Colors.DARKGRAY}>
        {i18n.s(`MeetDetailParticipantsComponent:${tag}`)}
      </Text>
    </Tappable>
  );
};

const styles = StyleSheet.create({
  rows: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(6), paddingVertical: verticalScale(4) },
  line: { flexGrow: 0 },
  row: { gap: scale(6), paddingVertical: verticalScale(4) },
  chip: {
    minHeight: scale(28),
    justifyContent: 'center',
    paddingVertical: scale(4),
    paddingHorizontal: scale(10),
    borderWidth: scale(1),
    borderRadius: scale(40),
    borderColor: Colors.LIGHTGRAY,
  },
});
