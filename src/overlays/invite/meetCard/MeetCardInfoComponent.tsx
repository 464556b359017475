/*
 * Draws the part of a meet card beside the time: the place, the row of avatars and the chips. It
 * is a MobX observer of its own, so a change in an observable it reads can redraw it without the
 * whole card. Which avatars, empty places and counts appear is decided by facesOf; this component
 * passes the result on.
 */
import { MeetType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { capitalize } from '~/common/utilities';
import { SvgIcon, Text } from '~/components/ui';
import type { Meet } from '~/stores/meets';
import { isDroppin } from '~/components/participants/meetTimes';
import { OverlappingParticipantsSharedComponent } from '~/components/meets/OverlappingParticipantsSharedComponent';
import { facesOf } from './cardFaces';

/** A meet card's location, participants, format and restrictions. */
export const MeetCardInfoComponent = observer(({ meet }: { meet: Meet }) => {
  // An empty location name counts as missing and shows the "to be determined" text. The format
  // chip needs both sport and sportFormat, because its translation key is built from the two. A
  // listing has no row of avatars.
  const { ageGroup, gender, location, sport, sportFormat, type } = meet;
  return (
    <View style={styles.info}>
      <View style={styles.place}>
        <SvgIcon name="ico-map-pin-fill" size={13} color={Colors.GRAY} />
        <Text type="note" weight={600} numberOfLines={1} style={styles.shrinks}>
          {location?.name || i18n.s('common:to_be_determined')}
        </Text>
      </View>
      {type !== MeetType.Listing && (
        <OverlappingParticipantsSharedComponent
          participants={facesOf(meet)}
          isDroppin={(face) => isDroppin(meet, face)}
        />
      )}
      <View style={styles.chips}>
        {sport && sportFormat && <Chip label={i18n.s(`sports:${sport.key}.formats.${sportFormat.key}`)} />}
        {gender && <Chip label={i18n.s(`common:gender.${gender}`)} />}
        {ageGroup && <Chip label={i18n.s(`common:age.${ageGroup}`)} />}
      </View>
    </View>
  );
});

/**
 * Defined below its user, which works because the component first renders after the module has
 * finished loading.
 */
const Chip = ({ label }: { label: string }) => (
  <View style={styles.chip}>
    <Text type="badge">{capitalize(label)}</Text>
  </View>
);

const styles = StyleSheet.create({
  info: { flex: 1, padding: scale(12) },
  place: { flexDirection: 'row', alignItems: 'center', gap: scale(4) },
  shrinks: { flexShrink: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: scale(5), marginTop: verticalScale(2) },
  chip: {
    paddingHorizontal: scale(8),
    paddingVertical: scale(2),
    borderRadius: scale(24),
    backgroundColor: Colors.WHITEGRAY,
  },
});
