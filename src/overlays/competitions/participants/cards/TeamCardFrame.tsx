import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import {
  type Face,
  OverlappingParticipantsSharedComponent,
} from '~/components/meets/OverlappingParticipantsSharedComponent';
import { Card, Colors, scale, Text, Touchable } from '~/components/ui';
import type { CompetitionTeam } from '~/stores/competitions';
import { TeamPicture } from '~/components/competitions/TeamPicture';

interface Props {
  team: CompetitionTeam;
  faces: readonly Face[];
  /** Rendered as dashed circles after the avatars, as many as fit. */
  openPlaces?: number;
  isHideRoster?: boolean;
  /** What the team still needs. */
  note?: string;
  pills?: ReactNode;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** Controls at the card's end, outside its touch area. */
  children?: ReactNode;
}

/** Faces and open places that fit beside the pills. */
const MAX_CIRCLES = 5;

/** The layout that all team cards share. */
export const TeamCardFrame = observer((props: Props) => {
  const { team, faces, openPlaces = 0, isHideRoster, note, pills, onPress, style, children } = props;
  const slots = Array.from(
    { length: Math.max(0, Math.min(openPlaces, MAX_CIRCLES - faces.length)) },
    (_, index): Face => ({ id: `open-${index}`, referenceType: 'empty-slot' }),
  );
  const end = pills && <View style={styles.pills}>{pills}</View>;
  return (
    <Card testID="team-card" style={[styles.card, style]}>
      <Touchable onPress={onPress} style={styles.main}>
        <TeamPicture team={team} />
        <View style={styles.words}>
          <Text type="item" numberOfLines={1}>
            {team.name || i18n.s('common:unknown')}
          </Text>
          {faces.length + slots.length > 0 && (
            <View aria-hidden>
              <OverlappingParticipantsSharedComponent
                participants={[...faces, ...slots]}
                isHideRoster={isHideRoster}
              />
            </View>
          )}
          {note && (
            <Text size={12} weight={700} color={Colors.BLUE}>
              {note}
            </Text>
          )}
        </View>
        {!children && end}
      </Touchable>
      {children && (
        <View style={styles.controls}>
          {end}
          {children}
        </View>
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row' },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(8) },
  words: { flex: 1, overflow: 'hidden' },
  pills: { alignItems: 'flex-end', gap: scale(4), marginRight: scale(2) },
  controls: {
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: scale(8),
    paddingVertical: scale(8),
    paddingRight: scale(10),
  },
});
