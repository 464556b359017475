/*
 * Closes a list of activities with an empty message, a link to create a meet, or both. The
 * presence of onCreateMeet does more than show the link: it also selects the icon and wording of
 * the empty message, for activities in general or for competitions.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Colors, scale, SvgIcon, Text, Touchable } from '~/components/ui';

interface Props {
  isEmpty: boolean;
  /** Absent below the competitions. */
  onCreateMeet?: () => void;
}

/**
 * The "or" line appears only between a list and the link, so an empty list shows its message and
 * then the link without it. A filled list without a callback leaves just the padding, which keeps
 * space below the last card.
 */
export const ActivitiesFooter = ({ isEmpty, onCreateMeet }: Props) => (
  <View style={styles.footer}>
    {isEmpty && (
      <>
        <View style={styles.disc}>
          <SvgIcon name={onCreateMeet ? 'ico-calendar' : 'ico-trophy'} size={30} color={Colors.DARKGRAY} />
        </View>
        <Text type="body" align="center">
          {i18n.s(
            onCreateMeet
              ? 'InviteToActivityOverlay:no_eligible_activities'
              : 'InviteToActivityOverlay:no_eligible_competitions',
          )}
        </Text>
      </>
    )}
    {!isEmpty && onCreateMeet && (
      <View style={styles.separator}>
        <View style={styles.line} />
        <Text type="note">{i18n.s('common:or')}</Text>
        <View style={styles.line} />
      </View>
    )}
    {onCreateMeet && (
      <Touchable onPress={onCreateMeet}>
        <Text type="item" color={Colors.BLUE}>
          {i18n.s('InviteToActivityOverlay:create_a_new_meet')}
        </Text>
      </Touchable>
    )}
  </View>
);

const styles = StyleSheet.create({
  footer: { alignItems: 'center', gap: scale(14), padding: scale(24), paddingBottom: scale(60) },
  disc: { marginTop: scale(32), padding: scale(20), borderRadius: scale(50), backgroundColor: Colors.WHITE },
  separator: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  line: { flex: 1, height: 1, backgroundColor: Colors.LIGHTGRAY },
});
