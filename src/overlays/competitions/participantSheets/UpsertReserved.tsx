/*
 * Renders the inputs for a guest's name, gender, age group and skill level as a fully controlled
 * form. Each value comes in through a prop and each edit goes out through the matching callback;
 * nothing is kept here, so a caller that ignores a callback leaves its field unchanged. The name
 * is always shown, while each choice group appears only when its flag is set. A round badge beside
 * the name shows what kind of spot it is.
 */
import {
  MAX_LENGTH,
  MeetParticipantType,
  type PlayerAgeGroup,
  type PlayerGender,
  type Sport,
} from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { RadioGroup } from '~/components/forms';
import { ageGroupOptions, genderOptions } from '~/components/players/choices';
import { levelName } from '~/components/sports/sportNames';
import { Colors, Image, scale, SvgIcon, Text, TextInput, verticalScale } from '~/components/ui';
import { discUrl } from '~/stores/media';

interface Props {
  /**
   * Null and undefined both mean not filled in; the text input then gets an empty string, which
   * keeps it controlled.
   */
  name?: string | null;
  gender?: PlayerGender | null;
  ageGroup?: PlayerAgeGroup | null;
  /**
   * Holds the id of one of the sport's levels, the same id that onChangeReserveSkillLevel reports,
   * not a position in the list.
   */
  skillLevel?: number | null;
  onChangeReserveName: (name: string) => void;
  onChangeReserveGender: (gender: PlayerGender) => void;
  onChangeReserveAgeGroup: (ageGroup: PlayerAgeGroup) => void;
  onChangeReserveSkillLevel: (levelId: number) => void;
  /**
   * The three flags are off when left out, so a caller has to ask for each group.
   */
  isShowGender?: boolean;
  isShowAgeGroup?: boolean;
  isShowSkillLevel?: boolean;
  /**
   * Needed for the skill levels: without a sport that group stays hidden even when
   * isShowSkillLevel is true.
   */
  sport?: Sport;
  /**
   * Affects only the badge, where it swaps the lock icon for another; a guest's photo takes
   * precedence over both.
   */
  isDroppin?: boolean;
  /** With the context `PlusOne`, the photo of the player who brings the guest. */
  imageUrl?: string | null;
  context?: MeetParticipantType;
}

/** The fields of a reserved spot. The caller owns the values, the save button and the padding. */
export const UpsertReserved = observer((props: Props) => {
  const { sport } = props;
  // Shared by the three groups. `as const` keeps the literal types, which would otherwise widen to
  // string when the object is spread into RadioGroup.
  const row = { heading: 'groupLabel', look: 'line' } as const;
  return (
    <View style={styles.form}>
      <View style={styles.top}>
        <SpotBadge {...props} />
        <TextInput
          aria-label={i18n.s('common:name')}
          placeholder={i18n.s('common:name')}
          value={props.name ?? ''}
          maxLength={MAX_LENGTH.name}
          autoCorrect={false}
          onChangeText={props.onChangeReserveName}
          style={styles.name}
        />
      </View>
      {props.isShowGender && (
        <RadioGroup
          {...row}
          label={i18n.s('common:gender')}
          options={genderOptions()}
          value={props.gender}
          onChange={props.onChangeReserveGender}
        />
      )}
      {props.isShowAgeGroup && (
        <RadioGroup
          {...row}
          label={i18n.s('common:age_group')}
          options={ageGroupOptions()}
          value={props.ageGroup}
          onChange={props.onChangeReserveAgeGroup}
        />
      )}
      {props.isShowSkillLevel && sport && (
        <RadioGroup
          {...row}
          label={i18n.s('MeetDetailFooterComponent:skill_level')}
          options={sport.levels.map((level) => ({ value: level.id, label: levelName(sport, level) }))}
          value={props.skillLevel}
          onChange={props.onChangeReserveSkillLevel}
        />
      )}
    </View>
  );
});

/**
 * The photo needs both the PlusOne context and an image URL; a PlusOne guest without a photo gets
 * an icon like other spots. The order of the children matters: the image lies at the bottom, the
 * dark shade covers it, and the white +1 stays readable on top.
 */
const SpotBadge = ({ context, imageUrl, isDroppin }: Props) => (
  <View style={styles.badge}>
    {context === MeetParticipantType.PlusOne && imageUrl ? (
      <>
        <Image source={discUrl(imageUrl, 40)} loadingDisabled containStyles={StyleSheet.absoluteFill} />
        <View style={styles.shade} />
        <Text size={18} weight={800} color={Colors.WHITE}>
          +1
        </Text>
      </>
    ) : (
      <SvgIcon name={isDroppin ? 'ico-ball-boy' : 'ico-lock'} size={20} />
    )}
  </View>
);

/**
 * The image has no radius of its own here: `overflow: 'hidden'` with a radius of half the width
 * clips it and the shade to a circle.
 */
const styles = StyleSheet.create({
  form: { gap: verticalScale(16) },
  top: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  name: { flex: 1, width: 'auto' },
  badge: {
    width: scale(40),
    height: scale(40),
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(20),
    backgroundColor: Colors.YELLOW,
  },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: Colors.BLACK40 },
});
