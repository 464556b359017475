/*
 * Shows the fields for a player without an account and passes each edit on through `onChange`. The
 * values come back in through `spot`, so an edit shows only after the caller has stored it.
 * `context`, `bringer` and `isDroppin` shape the picture and the name's placeholder, while the
 * meet decides which further sections appear. Nothing is validated or sent from here.
 */
import { type ExternalReferenceRecord, MAX_LENGTH, MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { getMoment } from '~/common/time';
import { RadioGroup } from '~/components/forms';
import { ageGroupOptions, genderOptions } from '~/components/players/choices';
import { PlayerAvatar } from '~/components/players/PlayerAvatar';
import { levelName } from '~/components/sports/sportNames';
import { SvgIcon, TextInput } from '~/components/ui';
import stores from '~/stores';
import type { Meet } from '~/stores/meets';
import type { Player } from '~/stores/players';
import { UpsertGolfInfo } from '~/components/participants/UpsertGolfInfo';

/** The details that a host or a friend enters for a player without an account. */
export interface ReservedSpot extends Partial<ExternalReferenceRecord> {
  /**
   * Null and undefined both reach the golf fields as null, meaning that no tee time is chosen.
   */
  slot?: number | null;
  jersey?: string | null;
}

interface Props {
  /** `PlusOne` for a player's guest; otherwise the spot is reserved by a host. */
  context?: typeof MeetParticipantType.PlusOne | typeof MeetParticipantType.Reserved;
  /** Who brings the guest. */
  bringer?: Player | null;
  /** Showed up without signing up. */
  isDroppin?: boolean;
  /**
   * Gender and age group are asked only when the meet's own value is not null, and the level only
   * when the meet has a sport. The golf fields need a tee-time meet with at least one slot.
   */
  meet: Meet;
  /**
   * May be an empty object. A missing name is shown as an empty string, which keeps the text input
   * controlled.
   */
  spot: ReservedSpot;
  /**
   * Receives only the field that changed, such as `{ name: 'Ann' }` or `{ level: 3 }`. The caller
   * must merge it into the spot; replacing the spot would lose the other values.
   */
  onChange: (change: ReservedSpot) => void;
}

/**
 * In seconds, like the Unix time and the meet's end that it is compared with.
 */
const DAY = 86_400;

/** The form for a player without an account. It is controlled: the caller holds and saves the values. */
export const UpsertReservedSpotComponent = observer((props: Props) => {
  const { context, bringer, isDroppin, meet, spot, onChange } = props;
  const isGuest = context === MeetParticipantType.PlusOne;
  // Affects only the placeholder, which then says that the name is optional. Whether an empty name
  // is accepted is up to the caller.
  const mayStayNameless = !isGuest && !isDroppin;
  const name = i18n.s('common:name');
  // A missing level is turned into NaN, which equals no level's id, so no option matches. Without
  // that fallback `Number(null)` would give 0, which could be mistaken for an id.
  const { sport } = meet;
  // Hides the golf fields once more than a day has passed since the end. For an end at 1,000,000
  // they still show at 1,086,400 and are gone at 1,086,401.
  const isLongOver = getMoment().unix() > meet.endDateTime + DAY;
  // Read during the render, so the observer swaps the height limit from 500 to 240 when the
  // keyboard opens and the form scrolls within the smaller space.
  const { keyboardOpen } = stores.states.app.ui;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={keyboardOpen ? styles.low : styles.high}
      contentContainerStyle={styles.content}
    >
      <View style={styles.top}>
        {isGuest && bringer ? (
          <PlayerAvatar player={bringer} size={56} plusOne disabled />
        ) : (
          <View style={styles.kept}>
            <SvgIcon name={isDroppin ? 'ico-ball-boy' : 'ico-lock'} size={26} />
          </View>
        )}
        <TextInput
          aria-label={name}
          placeholder={mayStayNameless ? `${name} (${i18n.s('common:optional')})` : name}
          value={spot.name ?? ''}
          maxLength={MAX_LENGTH.name}
          autoCorrect={false}
          onChangeText={(text) => onChange({ name: text })}
          style={styles.name}
        />
      </View>
      {meet.gender !== null && (
        <RadioGroup
          label={i18n.s('common:gender')}
          options={genderOptions()}
          value={spot.gender}
          onChange={(gender) => onChange({ gender })}
          heading="groupLabel"
          look="line"
          style={styles.section}
        />
      )}
      {meet.ageGroup !== null && (
        <RadioGroup
          label={i18n.s('common:age_group')}
          options={ageGroupOptions()}
          value={spot.age}
          onChange={(age) => onChange({ age })}
          heading="groupLabel"
          look="line"
          style={styles.section}
        />
      )}
      {sport && (
        <RadioGroup
          label={i18n.s('MeetDetailFooterComponent:skill_level')}
          options={sport.levels.map((level) => ({ value: level.id, label: levelName(sport, level) }))}
          value={Number(spot.level ?? NaN)}
          onChange={(level) => onChange({ level })}
          heading="groupLabel"
          look="line"
          style={styles.section}
        />
      )}
      {meet.isGolfTeeTime && meet.slots.length > 0 && !isLongOver && (
        <UpsertGolfInfo
          meet={meet}
          teeTime={spot.slot ?? null}
          jersey={spot.jersey ?? null}
          onChangeTeeTime={(slot) => onChange({ slot })}
          onChangeJersey={(jersey) => onChange({ jersey })}
          style={styles.section}
        />
      )}
    </ScrollView>
  );
});

/**
 * `flexGrow: 0` lets a short form stay as low as its content, with `maxHeight` as the limit. The
 * `kept` disc has the avatar's size of 56, and its radius of 28 makes it round.
 */
const styles = StyleSheet.create({
  high: { flexGrow: 0, maxHeight: verticalScale(500) },
  low: { flexGrow: 0, maxHeight: verticalScale(240) },
  content: { paddingHorizontal: scale(16), paddingBottom: verticalScale(16) },
  top: { flexDirection: 'row', alignItems: 'center', gap: scale(12) },
  kept: {
    width: scale(56),
    height: scale(56),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: scale(28),
    backgroundColor: Colors.YELLOW,
  },
  name: { flex: 1, width: 'auto' },
  section: { marginTop: verticalScale(16) },
});
