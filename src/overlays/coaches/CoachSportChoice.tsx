/*
 * Asks for a sport and offers the given ones as a row of tiles that scrolls sideways. It keeps no
 * choice of its own: a press reports the sport's id through onChange, and the mark moves once the
 * parent passes that id back as value.
 */
import type { Sport } from 'contract';
import { StyleSheet } from 'react-native';
import i18n from '~/common/i18n';
import { sportName } from '~/components/sports/sportNames';
import { Colors, scale, SideScroll, SPORT_ICON_MAP, SvgIcon, Tappable, Text } from '~/components/ui';

/**
 * The value is a sport id; one that matches none of the sports leaves all tiles unmarked.
 */
interface Props {
  sports: readonly Sport[];
  value: number;
  onChange: (sportId: number) => void;
}

export function CoachSportChoice({ sports, value, onChange }: Props) {
  const question = i18n.s('ManageCoachProfileOverlay:which_coach_sport');
  return (
    <>
      <Text type="section">{question}</Text>
      <SideScroll
        role="radiogroup"
        aria-label={question}
        style={styles.scroller}
        contentContainerStyle={styles.row}
      >
        {sports.map((sport) => (
          <Tappable
            key={sport.id}
            role="radio"
            aria-checked={sport.id === value}
            onPress={() => onChange(sport.id)}
            style={[styles.tile, sport.id === value && styles.chosen]}
          >
            <SvgIcon name={SPORT_ICON_MAP[sport.key]} size={36} />
            <Text size={12} weight={700} align="center">
              {sportName(sport)}
            </Text>
          </Tappable>
        ))}
      </SideScroll>
    </>
  );
}

/**
 * The negative margin widens the scroller by 16 on both sides and the row pads by the same 16. The
 * first tile thus stays aligned, while the others can scroll out to the wider edge.
 */
const styles = StyleSheet.create({
  scroller: { flexGrow: 0, marginHorizontal: scale(-16) },
  row: { gap: scale(8), paddingHorizontal: scale(16), paddingTop: scale(10), paddingBottom: scale(16) },
  tile: {
    width: scale(100),
    alignItems: 'center',
    gap: scale(4),
    paddingVertical: scale(12),
    paddingHorizontal: scale(4),
    borderWidth: 1,
    borderRadius: scale(16),
    borderColor: Colors.LIGHTGRAY,
  },
  chosen: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
