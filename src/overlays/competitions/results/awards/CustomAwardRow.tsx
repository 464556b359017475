/*
 * Draws one custom award with its picture, name, description and recipient. The recipient is
 * looked up in the competition on each render, so the row follows changes there. For organisers
 * the whole row is pressable, and without a recipient it also invites them to choose one.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { Award } from '~/stores/awards';
import type { Competition } from '~/stores/competitions';
import { AwardPicture } from './AwardPicture';
import { RecipientAvatar } from './RecipientAvatar';
import { findRecipient } from './recipients';

interface Props {
  competition: Competition;
  award: Award;
  /** Only organisers can press a row. */
  onPress: () => void;
}

export const CustomAwardRow = observer(({ competition, award, onPress }: Props) => {
  // Undefined both for an award not yet given and for a recipient who has left, so in either case
  // an organiser sees the invitation again.
  const recipient = findRecipient(competition, award.recipientId);
  const isOpen = !recipient && competition.isUserAdmin;
  // The description is tested with a ternary because an empty string passed on by && would end up
  // as bare text inside a View, which React Native does not allow.
  const content = (
    <View style={styles.row}>
      <AwardPicture source={award.AwardSvg} size={46} />
      <View style={styles.words}>
        <Text type="item">{award.name}</Text>
        {recipient && <Text type="note">{recipient.name}</Text>}
        {award.description ? (
          <Text size={12} weight={500} numberOfLines={2}>
            {award.description}
          </Text>
        ) : null}
        {isOpen && (
          <Text size={12} weight={700} color={Colors.BLUE}>
            {i18n.s('CompetitionResultsPane:choose_recipient')}
          </Text>
        )}
      </View>
      {recipient && <RecipientAvatar competition={competition} recipient={recipient} size={40} />}
      {isOpen && (
        <View style={styles.plus}>
          <SvgIcon name="ico-plus" size={16} color={Colors.BLUE} />
        </View>
      )}
    </View>
  );
  return competition.isUserAdmin ? <Touchable onPress={onPress}>{content}</Touchable> : content;
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scale(12), padding: scale(12) },
  words: { flex: 1 },
  plus: { padding: scale(12), borderRadius: scale(20), backgroundColor: Colors.PALEBLUE },
});
