/*
 * Draws the top of the score screen: back button and live box on the left, the set's name in the
 * middle and a menu on the right, with clock controls below for organisers. What appears follows
 * the model's set and permissions, which the observer tracks. Only the choice of clock is local
 * state, shared by the buttons that change it and the panel that shows it.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n, { sportText } from '~/common/i18n';
import { ClockButtons, type ClockKind, ClockPanel, LiveBoxComponent } from '~/components/matches/scoring';
import { BackButton, Colors, IconButton, scale, Text, TopSpace, Touchable } from '~/components/ui';
import { PageAnnouncement } from '~/components/ui/text/announce';
import stores from '~/stores';
import { setMenu } from './setMenu';
import { isTiebreaker, promptSetName, setName } from './sets';
import type { UpsertScoreModel } from './UpsertScoreModel';

interface Props {
  model: UpsertScoreModel;
  /**
   * Used by the back button and also passed to the menu, whose options may close the screen.
   */
  onClose: () => void;
}

export const UpsertScoreHeader = observer(({ model, onClose }: Props) => {
  // Null means that no clock has been chosen, which is also how the header starts.
  const [clock, setClock] = useState<ClockKind>(null);
  const { set, isOrganizer, isCompleted } = model;
  // Empty until the set is known. The title then has no heading role either, so an empty heading
  // is not exposed.
  const title = set ? setName(set) : '';
  const tiebreaker = sportText(model.sport, 'matches:tiebreaker');
  // An empty list hides the menu button, so there is never an action sheet without options.
  const options = setMenu(model, onClose);
  // Tapping the title renames the set, but only for an organiser and only while play is not
  // completed; otherwise `onPress` is undefined. Titles longer than 8 characters drop from size 18
  // to 14, so "Set 1" stays large. The tiebreaker note is skipped when the title already says the
  // same.
  return (
    <View>
      <PageAnnouncement title={title} />
      <TopSpace extraSpace={8} />
      <View style={styles.row}>
        <View style={styles.side}>
          <BackButton onPress={onClose} />
          <LiveBoxComponent />
        </View>
        <Touchable
          onPress={set && isOrganizer && !isCompleted ? () => promptSetName(set) : undefined}
          style={styles.title}
        >
          <Text
            type="header"
            size={title.length > 8 ? 14 : 18}
            role={set && 'heading'}
            align="center"
            numberOfLines={2}
          >
            {title}
          </Text>
          {set && isTiebreaker(set) && title !== tiebreaker && (
            <Text type="note" align="center">
              {tiebreaker}
            </Text>
          )}
        </Touchable>
        <View style={[styles.side, styles.end]}>
          {options.length > 0 && (
            <IconButton
              icon="ico-more"
              label={i18n.s('common:more')}
              onPress={() => stores.services.app.ui.showActionSheet({ title, options })}
            />
          )}
        </View>
      </View>
      {isOrganizer && (
        <>
          <View style={styles.clocks}>
            <ClockButtons clock={clock} onChange={setClock} color={Colors.LIGHTBLUE} />
          </View>
          <ClockPanel clock={clock} />
        </>
      )}
    </View>
  );
});

/**
 * Both sides grow equally from a zero basis, which keeps the title centred although the left holds
 * more than the right. The title's width cap leaves them room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: scale(4) },
  side: { flexGrow: 1, flexBasis: 0, minWidth: 'auto', flexDirection: 'row', alignItems: 'center' },
  end: { justifyContent: 'flex-end' },
  title: {
    maxWidth: '34%',
    minWidth: 44,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: scale(6),
  },
  clocks: { flexDirection: 'row', justifyContent: 'center', paddingLeft: scale(6) },
});
