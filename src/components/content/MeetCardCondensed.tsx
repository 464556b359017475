import { MeetPrivacy, MeetType } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { StatusPill, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import type { Meet, MeetSummary } from '~/stores/meets';
import { MeetAnswers } from './MeetAnswers';
import { compactMeetPill } from '../status/compactMeetPill';
import { MeetFaces } from './MeetFaces';
import { MeetWhen } from './MeetWhen';
import { GoneCard, NameWithLock, smallCardStyles } from './SmallCard';

interface Props {
  /** Without a meet, the card shows as unavailable. */
  meet?: Meet | MeetSummary | null;
  /** Opens a private meet. */
  accessToken?: string;
  /** Hides the RSVP buttons. */
  hideCtas?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The compact card of an attached meet. */
export const MeetCardCondensed = observer(({ meet, accessToken: at, hideCtas, style }: Props) => {
  if (!meet)
    return <GoneCard icon="ico-calendar" text={i18n.s('common:not_available.short')} style={style} />;
  const { id, location, name, privacy, type } = meet;
  const pill = compactMeetPill(meet);
  return (
    <View style={[smallCardStyles.card, style]}>
      <Touchable
        style={styles.meet}
        onPress={() => stores.services.navigation.post(`/overlays/meet-detail/${id}`, { at })}
      >
        <MeetWhen meet={meet} />
        <View style={styles.words}>
          <View style={styles.line}>
            {pill && <StatusPill label={i18n.s(pill.i18nKey)} color={pill.color} />}
            <Text type="note" numberOfLines={1} style={styles.shrinks}>
              {clubName(meet)}
            </Text>
          </View>
          <NameWithLock name={name} isPrivate={privacy === MeetPrivacy.Private} />
          <View style={styles.line}>
            <SvgIcon name="ico-map-pin-fill" size={11} color={Colors.GRAY} />
            <Text type="note" numberOfLines={1} style={styles.shrinks}>
              {location?.name || i18n.s('common:to_be_determined')}
            </Text>
          </View>
          {type === MeetType.Managed && <MeetFaces meet={meet} />}
        </View>
      </Touchable>
      {!hideCtas && meet.hasAccess && <MeetAnswers meet={meet} />}
    </View>
  );
});

const clubName = (meet: Meet | MeetSummary) => ('groupName' in meet ? meet.groupName : meet.groupRef?.name);

const styles = StyleSheet.create({
  meet: {
    flexDirection: 'row',
    gap: scale(9),
    paddingHorizontal: scale(10),
    paddingVertical: verticalScale(11),
  },
  words: { flex: 1, gap: verticalScale(1) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  shrinks: { flexShrink: 1 },
});
