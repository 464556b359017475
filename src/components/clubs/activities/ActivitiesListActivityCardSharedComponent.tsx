/*
 * Draws one activity as a pressable row, with a button laid over it when there is something
 * further to do. Two checks shape the card: whether the activity is a managed meet, which adds
 * format, place and counts, and whether it is another kind of meet, which gets a plainer look
 * without a frame. The list's context then decides the pill, the summary and the button. Presses
 * on the row and on the button both go through the same navigation helper.
 */
import { type ClubActivityRecord, CompetitionStatus, MeetPrivacy, MeetStatus, MeetType } from 'contract';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import i18n from '~/common/i18n';
import { capitalize } from '~/common/utilities';
import { Button, Colors, Image, Images, scale, StatusPill, SvgIcon, Text, Touchable } from '~/components/ui';
import stores from '~/stores';
import { AudienceLine } from '../../meets/AudienceLine';
import { activityPill } from '../../status/activityPill';
import {
  type ActivitiesListContext,
  activityStart,
  activityUri,
  hasGivenKudos,
  meetFormatName,
  participantSummary,
} from './activityFacts';

interface Props {
  activity: ClubActivityRecord;
  context: ActivitiesListContext;
  cardStyle?: StyleProp<ViewStyle>;
}

/**
 * Picks the button, or null for none. Labels are translation keys that are translated on
 * rendering. The competition branch always returns, so the code below it deals with meets only.
 */
function actionOf({ activity, context }: Props): { label: string; uri: string; isPrimary?: boolean } | null {
  const isOwnPast = context === 'user-past-activity';
  if (activity.context === 'competition') {
    const uri = `${activityUri(activity)}/results`;
    // The user's own past list offers the standings for every status but cancelled, while the
    // other lists wait until the competition has ended.
    if (isOwnPast)
      return activity.status === CompetitionStatus.Cancelled
        ? null
        : { label: 'activity:cta.see_standings', uri };
    return activity.status === CompetitionStatus.Ended ? { label: 'activity:cta.see_results', uri } : null;
  }
  // A cancelled meet offers no kudos, even if its flag for showing them is set.
  const hasKudos =
    activity.type === MeetType.Managed &&
    activity.status !== MeetStatus.Cancelled &&
    activity.show_give_kudos;
  if (!isOwnPast || !hasKudos) return null;
  // This also holds once the time for kudos has run out, so a late visitor gets the page of kudos
  // instead of the form.
  if (hasGivenKudos(activity))
    return { label: 'activity:cta.see_kudos', uri: `${activityUri(activity)}/kudos` };
  // The only primary action, which gives its button the filled style instead of the outlined one.
  return {
    label: 'activity:cta.give_kudos',
    uri: `/overlays/street-creds/give-meet-kudos/${activity.id}`,
    isPrimary: true,
  };
}

const open = (uri: string) => void stores.services.navigation.post(uri);

/** A meet or a competition in a list of days. */
export const ActivitiesListActivityCardSharedComponent = observer((props: Props) => {
  const { activity, context } = props;
  // Holds the activity itself rather than a boolean, so that TypeScript knows the meet's fields
  // wherever this is checked. It is null for competitions as well as for other meets.
  const managed = activity.context === 'meet' && activity.type === MeetType.Managed ? activity : null;
  // Competitions are not listings, so they keep the frame, the tint and the larger black title.
  const isListing = activity.context === 'meet' && !managed;
  const color = isListing ? Colors.DARKGRAY : Colors.BLACK;
  const pill = activityPill(activity, context);
  const action = actionOf(props);
  // May be null, false or an empty string. The rendering therefore uses a ternary: with && an
  // empty string would end up directly inside a View, which React Native doesn't accept outside a
  // Text.
  const summary =
    managed &&
    context !== 'user-past-activity' &&
    participantSummary(managed, context === 'group-upcoming-activity');
  return (
    <View style={[styles.card, !isListing && styles.framed, props.cardStyle]}>
      <Touchable style={styles.row} onPress={() => open(activityUri(activity))}>
        <View style={[styles.left, !isListing && styles.tinted]}>
          <Text size={13.5} weight={800} color={color}>
            {activityStart(activity).format(i18n.s('datetime:time_format'))}
          </Text>
          {managed && (
            <Text type="note" size={10.5}>
              {capitalize(meetFormatName(managed))}
            </Text>
          )}
          {pill && <StatusPill label={i18n.s(pill.i18nKey)} color={pill.color} />}
        </View>
        <View style={[styles.right, action && styles.aboveAction]}>
          <View style={styles.line}>
            <Text
              type="item"
              size={isListing ? 13 : 15}
              color={color}
              numberOfLines={2}
              style={styles.shrinks}
            >
              {activity.name}
            </Text>
            {activity.privacy === MeetPrivacy.Private && (
              <SvgIcon name="ico-lock" size={12} color={Colors.BLUE} label={i18n.s('common:private')} />
            )}
          </View>
          {managed && (
            <View style={styles.line}>
              <SvgIcon name="ico-map-pin" size={11} color={Colors.DARKGRAY} />
              <Text type="note" numberOfLines={1} style={styles.shrinks}>
                {managed.location?.name || i18n.s('common:to_be_determined')}
              </Text>
            </View>
          )}
          {managed && context === 'group-upcoming-activity' && (
            <AudienceLine gender={managed.gender} ageGroup={managed.age_group} />
          )}
          {summary ? <Text type="note">{summary}</Text> : null}
        </View>
        {activity.context === 'competition' && (
          <Image source={Images.trophy()} resizeMode="contain" loadingDisabled style={styles.trophy} />
        )}
      </Touchable>
      {/* Buttons can't be nested, so this one is positioned over space that the row reserves. */}
      {action && (
        <Button
          size="xs"
          type={action.isPrimary ? 'blue' : 'blue-stroke'}
          label={i18n.s(action.label)}
          onPress={() => open(action.uri)}
          style={styles.action}
        />
      )}
    </View>
  );
});

/**
 * Shared by the left column's width and the button's offset. The button starts at 106 + 12 = 118,
 * where 12 is the right column's padding, so it lines up with the text above it. Change the
 * padding and the offset together.
 */
const LEFT = 106;

/**
 * The bottom padding of 50 replaces the right column's usual 12 and keeps text clear of the
 * absolutely positioned button. The frame hides overflow so that the tinted column follows the
 * rounded corners.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: scale(12), marginBottom: scale(10) },
  framed: {
    borderRadius: scale(16),
    borderWidth: 1,
    borderColor: Colors.LIGHTERGRAY,
    overflow: 'hidden',
    backgroundColor: Colors.WHITE,
  },
  row: { flexDirection: 'row' },
  left: {
    width: scale(LEFT),
    gap: scale(3),
    paddingVertical: scale(12),
    paddingLeft: scale(10),
    paddingRight: scale(4),
  },
  tinted: { backgroundColor: Colors.LIGHTBLUE },
  right: { flex: 1, gap: scale(3), padding: scale(12) },
  aboveAction: { paddingBottom: scale(50) },
  line: { flexDirection: 'row', alignItems: 'center', gap: scale(5) },
  shrinks: { flexShrink: 1 },
  trophy: { width: scale(34), height: scale(34), alignSelf: 'center', marginRight: scale(12) },
  action: { position: 'absolute', left: scale(LEFT + 12), bottom: scale(12) },
});
