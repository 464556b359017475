/*
 * Draws the header of a section with its name, a count, an arrow and, where the section accepts
 * matches, a link to add one. A press calls toggleSection on the model that the list shares; the
 * model then computes new rows, and the changed isOpen comes back as a prop.
 */
import { CompetitionMatchStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, LinkButton, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { Competition } from '~/stores/competitions';
import { addMatch } from '../links';
import type { MatchListModel } from './MatchListModel';
import type { MatchListSection } from './sections';

interface Props {
  competition: Competition;
  model: MatchListModel;
  section: MatchListSection;
  isOpen: boolean;
}

/** The pinned title of a section, which opens and closes it. */
export const MatchListHeader = observer(({ competition, model, section, isOpen }: Props) => {
  const { id, name, matches, addTo } = section;
  // Only the filter 'remaining' counts what is left. Under the others this is empty, so remaining
  // is 0 and the header shows the total.
  const counted = model.activeFilter === 'remaining' ? matches : [];
  const remaining = counted.filter(({ status }) => status === CompetitionMatchStatus.Pending).length;
  const isDone = counted.length > 0 && counted.every((match) => match.isCompleted || match.isCancelled);
  // With 3 pending matches and 1 in progress the text speaks of 3 remaining; with none pending it
  // falls back to the total.
  const count = remaining ? i18n.s('matches:num_remaining', { count: remaining }) : matches.length;
  const toggle = () => model.toggleSection(id);
  // Sits inside the toggle, or after the link when there is one. There it is a second way to
  // toggle, hidden from screen readers because it repeats the first.
  const arrow = <SvgIcon name={isOpen ? 'ico-arrow-down' : 'ico-arrow-up'} size={14} />;
  return (
    <View style={[styles.header, id === 'removed' && styles.removed]}>
      <Touchable aria-expanded={isOpen} onPress={toggle} style={styles.toggle}>
        {isDone && <SvgIcon name="ico-check-circle" size={16} color={Colors.GREEN} />}
        <Text type="section" size={15} style={styles.title}>
          {name}
          {matches.length > 0 && <Text type="note">{` · ${count}`}</Text>}
        </Text>
        {!addTo && arrow}
      </Touchable>
      {addTo && (
        <>
          <LinkButton label={i18n.s('matches:add_match')} onPress={() => addMatch(competition, addTo)} />
          <Touchable aria-hidden tabIndex={-1} onPress={toggle} style={styles.arrow}>
            {arrow}
          </Touchable>
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: Colors.WHITEGRAY,
    backgroundColor: Colors.WHITE,
  },
  removed: { backgroundColor: Colors.WHITEGRAY },
  toggle: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(6),
    minHeight: scale(46),
    paddingHorizontal: scale(16),
  },
  title: { flex: 1 },
  arrow: { padding: scale(16) },
});
