/*
 * Draws one meet as a row: the start time at the left and a pressable card beside it. The card
 * stacks a line for the group or sport, one for the name, one for the place and one for the
 * audience, and for managed meets the number of players. Missing data either has a fallback text
 * or leaves its part out. Pressing the card opens the meet's detail overlay.
 */
import { MeetPrivacy, MeetType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { AudienceLine } from '~/components/meets/AudienceLine';
import { OverlappingParticipantsSharedComponent } from '~/components/meets/OverlappingParticipantsSharedComponent';
import { sportName } from '~/components/sports/sportNames';
import {
  cardStyle,
  Colors,
  scale,
  SPORT_ICON_MAP,
  StatusPill,
  SvgIcon,
  Text,
  Touchable,
} from '~/components/ui';
import stores from '~/stores';
import type { MeetSummary } from '~/stores/meets';
import { avatarsOf, badgeOf } from './meetCard';

/** A meet's card, with the start time in the column on its left. */
export const DiscoverMeetsMeet = observer(({ meet, time }: { meet: MeetSummary; time: string | null }) => {
  const { counts, distance, groupName, location, numPlayers, sport } = meet;
  // A meet may have no badge, and then the pill is left out and the first line's text takes the
  // whole width.
  const badge = badgeOf(meet);
  const onShowMeet = () => stores.services.navigation.post(`/overlays/meet-detail/${meet.id}`);
  // The time is null when the row above has the same start, and its column stays so that the cards
  // remain aligned. An empty group name gives way to the sport's name, and an empty place to the
  // undecided text. The distance uses a ternary because a bare 0 would otherwise be put into a
  // View, where React Native does not accept text. A missing confirmed count reads as 0, as in
  // 0/10. The avatars are hidden from screen readers, which get the count as text.
  return (
    <View style={styles.row}>
      <Text type="time" size={12.5} align="center" style={styles.time}>
        {time}
      </Text>
      <Touchable onPress={onShowMeet} style={[cardStyle, styles.card]}>
        <View style={styles.line}>
          <SvgIcon name={sport && SPORT_ICON_MAP[sport.key]} size={15} color={Colors.BLUE} />
          <Text type="note" weight={600} numberOfLines={1} style={styles.fill}>
            {groupName || (sport && sportName(sport))}
          </Text>
          {badge && <StatusPill label={i18n.s(badge.i18nKey)} color={badge.color} />}
        </View>
        <View style={styles.line}>
          <Text type="item" numberOfLines={2} style={styles.shrink}>
            {meet.name}
          </Text>
          {meet.privacy === MeetPrivacy.Private && <SvgIcon name="ico-lock" size={14} color={Colors.BLUE} />}
        </View>
        <View style={styles.line}>
          <SvgIcon name="ico-map-pin-fill" size={11} color={Colors.GRAY} />
          <Text type="note" numberOfLines={1} style={styles.shrink}>
            {location?.name || i18n.s('common:to_be_determined')}
          </Text>
          {distance ? (
            <Text type="note">{`(${i18n.decimal(distance)} ${stores.states.filters.distanceUnit})`}</Text>
          ) : null}
        </View>
        <AudienceLine gender={meet.gender} ageGroup={meet.ageGroup} />
        {meet.type === MeetType.Managed && (
          <View style={styles.players}>
            <Text size={13} weight={800}>{`${counts.confirmed ?? 0}/${numPlayers}`}</Text>
            <View aria-hidden>
              <OverlappingParticipantsSharedComponent participants={avatarsOf(meet)} />
            </View>
          </View>
        )}
      </Touchable>
    </View>
  );
});

/**
 * The fill style takes all the free width and so pushes the badge to the right edge. The shrink
 * style takes just what its text needs, which keeps the lock or the distance right behind it, and
 * gives way when the text is long.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', paddingRight: scale(12), paddingBottom: scale(10) },
  time: { width: scale(72), marginTop: scale(13), paddingHorizontal: scale(4) },
  card: { flex: 1, gap: scale(2), padding: scale(12) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  players: { flexDirection: 'row', alignItems: 'center', gap: scale(8), marginBottom: scale(-6) },
});
