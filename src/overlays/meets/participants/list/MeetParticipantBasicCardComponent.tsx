/*
 * Draws a full-width row for someone who isn't confirmed yet, with picture, name, notes and tags.
 * Pressing the person goes through the tab, while a long press or the options button opens the
 * sheet for that participant. Hosts also get a confirm button, which hands the participant to the
 * tab's actions and shows as busy while they work on it.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { displayName, playerOf, teeTime } from '~/components/participants';
import { Button, IconButton, Text, Touchable } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import { VISIBILITY_TYPE } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';
import { isGolfFullSlot } from '../sheet/sheetRules';
import { CardPicture } from './CardPicture';
import * as lines from './cardText';
import { TagPills } from './TagPills';

interface Props {
  tab: ParticipantsTab;
  participant: MeetParticipant;
  /** The place on the waitlist. */
  order?: number;
}

/** One participant who waits for a host's decision, in a row of its own. */
export const MeetParticipantBasicCardComponent = observer(({ tab, participant, order }: Props) => {
  const { display, sport, startDateTime } = tab;
  const name = displayName({ startDateTime }, participant);
  // Once the meet is past or cancelled, hosts lose both the confirm and the options button, though
  // a long press still opens the sheet.
  const canDecide = tab.isHost && !tab.isPastCancelled;
  // A full tee time replaces the confirm button with a text. The options button stays, so the host
  // can still act on the request.
  const isSlotFull = tab.isGolf && isGolfFullSlot(tab.meet, participant);
  // One entry per line of the note. Unlike the cards of four, the level is included whatever the
  // visibility settings say, and so is the tee time whatever the sort order, while DUPR ratings
  // still follow their switch. Conditions that fail put false in a list, so lines.join has to be
  // given these lists rather than a plain array join.
  const notes = [
    lines.broughtByText(participant),
    lines.join([
      lines.levelText(sport, participant),
      display.shows(VISIBILITY_TYPE.ShowDuprRatings) && lines.duprText(tab, participant),
      lines.genderAndAgeText(tab, participant),
    ]),
    lines.join([
      tab.isGolf && participant.slot !== null && teeTime(participant.slot),
      lines.caddieText(participant),
    ]),
    lines.positionsText(sport, playerOf(participant)?.sportPositionIds ?? []),
    lines.clubTagsText(tab, participant),
  ];
  // An empty string means there is nothing to tell, and the note is then left out so that it takes
  // no height.
  const note = lines.join(notes, '\n');
  return (
    <View style={styles.row}>
      <Touchable
        onPress={() => tab.onPressParticipant(participant)}
        onLongPress={() => tab.sheet.open(participant)}
        style={styles.person}
      >
        {order !== undefined && (
          <Text size={14} weight={700} color={Colors.DARKGRAY} style={styles.order}>
            {order}
          </Text>
        )}
        <CardPicture tab={tab} participant={participant} size={44} />
        <View style={styles.texts}>
          <Text type="item" numberOfLines={2}>
            {name}
          </Text>
          {note !== '' && <Text type="note">{note}</Text>}
          <TagPills tags={lines.shownTags(tab, participant)} />
        </View>
      </Touchable>
      {canDecide && (
        <>
          {isSlotFull ? (
            <Text type="note">{i18n.s('MeetDetailOverlay:tee_time_full')}</Text>
          ) : (
            <Button
              type="blue-stroke"
              size="xs"
              label={i18n.s('common:confirm')}
              aria-label={`${i18n.s('common:confirm')} ${name}`}
              isBusy={tab.actions.isBusy(participant)}
              onPress={() => tab.actions.confirm(participant)}
            />
          )}
          <IconButton
            icon="ico-more"
            size={16}
            color={Colors.DARKGRAY}
            label={`${i18n.s('common:Options')}: ${name}`}
            onPress={() => tab.sheet.open(participant)}
          />
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(4),
    paddingLeft: scale(16),
    paddingRight: scale(4),
    borderBottomWidth: 1,
    borderColor: Colors.WHITEGRAY,
  },
  person: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: verticalScale(8),
    paddingRight: scale(4),
  },
  order: { minWidth: scale(12) },
  texts: { flex: 1 },
});
