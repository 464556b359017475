import { courtName, SportSublocationType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { courtLabel } from '~/components/sports/courtLabel';
import { Tappable, Text } from '~/components/ui';
import { ChoiceRow } from '../ChoiceRow';
import { courtWord } from '../displayTypes';
import type { ContentProps } from './ParticipantSheet';

const COURTS = Array.from({ length: 12 }, (_, index) => index);

/** The participant's court. A press on the current one clears it. */
export const CourtContent = observer(({ sheet, participant }: ContentProps) => {
  const { sport } = sheet.tab;
  if (!sport) return null;
  const isGroup = sport.sublocation_type === SportSublocationType.Group;
  return (
    <ChoiceRow title={i18n.s('matches:assign_court', { court: courtWord(sport) })}>
      {COURTS.map((index) => {
        const isCurrent = participant.sublocation === index + 1;
        return (
          <Tappable
            key={index}
            role="checkbox"
            aria-checked={isCurrent}
            aria-label={courtLabel(sport, index)}
            onPress={() => sheet.onChangeParticipant({ sublocation: isCurrent ? null : index + 1 })}
            style={[styles.court, isGroup && styles.group, isCurrent && styles.current]}
          >
            <Text size={14} weight={800}>
              {courtName(sport, index)}
            </Text>
          </Tappable>
        );
      })}
    </ChoiceRow>
  );
});

const styles = StyleSheet.create({
  court: {
    width: scale(52),
    minHeight: scale(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: scale(8),
    borderColor: Colors.LIGHTGRAY,
  },
  group: { width: scale(40), borderRadius: scale(20) },
  current: { borderColor: Colors.GREEN, backgroundColor: Colors.GREEN },
});
