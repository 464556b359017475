/*
 * Lets the user pick a draw format from picture tiles and then how often it is played from a row
 * of segments. Both controls write through editor.setDrawFormat and read the result back from
 * editor.drawFormatData, so the choice lives in the editor and this observer redraws from it. A
 * note below puts the current choice into words. When the editor no longer allows a change, a
 * plain picture and title take the place of the controls.
 */
import { observer } from 'mobx-react-lite';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { Colors, Image, Images, LinkButton, scale, Tappable, Text, verticalScale } from '~/components/ui';
import { CompetitionDrawFormat, CompetitionDrawFormatTypeLocal } from '~/stores/competitions';
import { Segments } from '../../formControls';
import type { FormatEditor } from '../FormatEditor';
import { showFormatHelp } from '../help';

const { Elimination, PoolPlay, RoundRobin } = CompetitionDrawFormat;
const { Single, Double, Triple } = CompetitionDrawFormatTypeLocal;
/**
 * Base names of the pictures. A chosen tile adds "Colored" to the name, so Images needs both
 * variants for each entry.
 */
const PICTURES = {
  [PoolPlay]: 'poolPlay',
  [Elimination]: 'elimination',
  [RoundRobin]: 'roundRobin',
} as const;
/**
 * The last parts of translation keys, which roundNote fills into its sentence as num_times.
 */
const TIMES = { [Single]: 'once', [Double]: 'twice', [Triple]: 'three_times' } as const;

/**
 * Puts together the sentence below the controls. Double pool play, for example, takes the text for
 * "twice", places it in the round note and appends the words for the pool stage and a full stop.
 * An elimination returns its own description before any of this.
 */
function roundNote({ drawFormatData, isPoolPlay, isElimination }: FormatEditor) {
  // In a bracket, not everyone plays each other.
  if (isElimination) return drawFormatData.description;
  // Falls back to Single while no type is set, so that the key always names an existing entry of
  // TIMES.
  const num_times = i18n.s(`UpsertMatchFormatOverlay:${TIMES[drawFormatData.typeValue ?? Single]}`);
  // Carries its own leading space, so a round robin gets no gap before the full stop.
  const stage = isPoolPlay ? ` ${i18n.s('UpsertMatchFormatOverlay:during_pool_play')}` : '';
  return `${i18n.s('UpsertMatchFormatOverlay:round_note', { num_times })}${stage}.`;
}

/** The draw format and its type. They are read-only once the competition has started. */
export const DrawFormatChoice = observer(({ editor }: { editor: FormatEditor }) => {
  const { drawFormatData: format, isElimination } = editor;
  // Returns before any control is built, so a locked format offers nothing to press.
  if (!editor.canChangeDrawFormat)
    return (
      <View style={[styles.block, styles.locked]}>
        <Picture source={format.image} />
        <Text type="section">{`${format.title} • ${format.type}`}</Text>
      </View>
    );

  // Marks the types that cannot be chosen for an elimination; the other formats get no note.
  const note = isElimination ? `*${i18n.s('UpsertMatchFormatOverlay:coming_soon')}` : undefined;
  // A tile passes just the format to setDrawFormat, while a segment passes the current format
  // along with the new type, so changing the type keeps the format. For an elimination the third
  // segment is labelled as consolation instead of triple, though its value is still Triple, and
  // everything but Single is disabled.
  return (
    <View style={styles.block}>
      <RadioGroup
        label={i18n.s('UpsertMatchFormatOverlay:setup_match_format')}
        heading="none"
        look="tiles"
        options={[
          { value: PoolPlay, label: i18n.s('UpsertMatchFormatOverlay:pool_play') },
          { value: Elimination, label: i18n.s('UpsertMatchFormatOverlay:elimination') },
          { value: RoundRobin, label: i18n.s('UpsertMatchFormatOverlay:round_robin') },
        ]}
        value={format.value}
        onChange={(value) => editor.setDrawFormat(value)}
        renderOption={({ value, label, isChosen, onPress }) => (
          <Tappable
            role="radio"
            aria-checked={isChosen}
            onPress={onPress}
            style={[styles.tile, isChosen && styles.selected]}
          >
            <Picture source={Images[isChosen ? (`${PICTURES[value]}Colored` as const) : PICTURES[value]]()} />
            <Text size={13} weight={isChosen ? 800 : 600} align="center">
              {label}
            </Text>
          </Tappable>
        )}
      />
      <Segments
        label={i18n.s('UpsertMatchFormatOverlay:format_type')}
        options={[
          { value: Single, label: i18n.s('UpsertMatchFormatOverlay:single') },
          { value: Double, label: i18n.s('UpsertMatchFormatOverlay:double'), note },
          {
            value: Triple,
            label: i18n.s(`UpsertMatchFormatOverlay:${isElimination ? 'consolation' : 'triple'}`),
            note,
          },
        ]}
        isDisabled={(type) => isElimination && type !== Single}
        value={format.typeValue}
        onChange={(type) => editor.setDrawFormat(format.value!, type)}
      />
      <View>
        <Text type="note">{roundNote(editor)}</Text>
        <LinkButton
          size={12}
          label={i18n.s('UpsertMatchFormatOverlay:learn_more_about_competition_format')}
          onPress={showFormatHelp}
          style={styles.link}
        />
      </View>
    </View>
  );
});

/**
 * Stands below the component that uses it, which works because the name is first read when the
 * component renders, after the module has loaded. Both the tiles and the locked view use it, so
 * they show the picture on the same white disc.
 */
const Picture = ({ source }: { source?: ImageSourcePropType }) => (
  <View style={styles.disc}>
    <Image source={source} resizeMode="contain" loadingDisabled style={styles.picture} />
  </View>
);

/**
 * The disc's radius is half of its size, and the picture is smaller than the disc to leave a
 * margin inside the circle. The negative top margin of the link pulls it closer to the note above.
 */
const styles = StyleSheet.create({
  block: { gap: verticalScale(8), paddingTop: verticalScale(6), paddingHorizontal: scale(16) },
  locked: { flexDirection: 'row', alignItems: 'center', paddingBottom: verticalScale(6) },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: scale(8),
    paddingVertical: scale(12),
    paddingHorizontal: scale(4),
    borderRadius: scale(16),
    backgroundColor: Colors.LIGHTBLUE,
  },
  selected: { backgroundColor: Colors.GREEN },
  disc: {
    width: scale(64),
    height: scale(64),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(32),
    backgroundColor: Colors.WHITE,
  },
  picture: { width: scale(48), height: scale(48) },
  link: { alignSelf: 'flex-start', marginTop: -scale(8) },
});
