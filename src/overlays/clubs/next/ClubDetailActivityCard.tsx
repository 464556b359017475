/*
 * Draws one of a club's next activities as a card that opens the activity when pressed. A meet is
 * marked by its date, another activity by a trophy. The full card has day and time in a line below
 * the name, while the compact one puts a meet's day and time where the date leaf would be. The
 * last line joins the pill, if there is one, with the text from activityNote.
 */
import type { ClubActivityRecord } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getCurrentTimestamp } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { activityStart, activityUri } from '~/components/clubs/activities/activityFacts';
import { DateLeaf } from '~/components/dates/DateLeaf';
import { activityPill } from '~/components/status/activityPill';
import { BaseStyles, cardStyle, Image, Images, scale, StatusPill, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { activityNote } from './activityNote';

/**
 * In seconds, like the timestamps it is compared with: 7 × 86,400 = 604,800.
 */
const WEEK = 7 * 86_400;

interface Props {
  raw: ClubActivityRecord;
  /** Two lines, for the strip above the panes. */
  isCompact?: boolean;
  /**
   * Set when the strip holds a single card, which then grows beyond its fixed width to fill the
   * row.
   */
  isSingle?: boolean;
}

export const ClubDetailActivityCard = observer(({ raw, isCompact, isSingle }: Props) => {
  const pill = activityPill(raw, 'next');
  const start = activityStart(raw);
  // A start three days off is 259,200 seconds away and gets the day_only format; one eight days
  // off is 691,200 away and gets the short date. An activity that has begun gives a negative
  // number and counts as soon too.
  const isSoon = raw.start_datetime - getCurrentTimestamp() < WEEK;
  const day = capitalize(start.format(i18n.s(isSoon ? 'datetime:day_only' : 'datetime:short_date_format')));
  const time = start.format(i18n.s('datetime:time_format'));
  const isMeet = raw.context === 'meet';
  return (
    <Touchable
      style={[cardStyle, styles.card, isCompact && styles.compact, isSingle && BaseStyles.flexGrow1]}
      onPress={() => stores.services.navigation.post(activityUri(raw))}
    >
      {!isMeet && (
        <Image source={Images.trophy()} resizeMode="contain" loadingDisabled style={styles.trophy} />
      )}
      {isMeet && !isCompact && <DateLeaf day={start} />}
      {isMeet && isCompact && (
        <View>
          <Text size={12} weight={800}>
            {day}
          </Text>
          <Text type="note" size={11}>
            {time}
          </Text>
        </View>
      )}
      <View style={styles.words}>
        <Text type="item" size={isCompact ? 13 : 15} numberOfLines={1}>
          {raw.name}
        </Text>
        {!isCompact && <Text type="note">{`${day} · ${time}`}</Text>}
        <View style={styles.line}>
          {pill && <StatusPill label={i18n.s(pill.i18nKey)} color={pill.color} />}
          <Text type="note" size={11} numberOfLines={1} style={BaseStyles.flex1}>
            {activityNote(raw)}
          </Text>
        </View>
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: { width: scale(270), flexDirection: 'row', alignItems: 'center', gap: scale(10), padding: scale(12) },
  compact: { width: scale(250), paddingVertical: scale(6), borderRadius: scale(12) },
  trophy: { width: scale(34), height: scale(34) },
  words: { flex: 1, gap: scale(2) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(6) },
});
