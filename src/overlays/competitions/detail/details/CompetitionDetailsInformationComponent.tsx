import { CompetitionStatus } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { getMoment } from '~/common/time';
import { capitalize } from '~/common/utilities';
import { DateLeaf } from '~/components/dates/DateLeaf';
import { Fact } from '~/components/details/Fact';
import { PlaceFact } from '~/components/details/PlaceFact';
import {
  Colors,
  IconButton,
  type IconName,
  scale,
  SPORT_ICON_MAP,
  SvgIcon,
  Text,
  Touchable,
  verticalScale,
} from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { editLocation } from './editLocation';
import { Fees } from './Fees';
import { ImportantDates } from './ImportantDates';
import { durationText, levelsText, mostEntriesText, restrictionsText, teamSizeText } from './information';

interface Props {
  competition: Competition;
  /** Left out where there is no matches tab to show, as in the review before publishing. */
  onShowFormat?: () => void;
}

export const CompetitionDetailsInformationComponent = observer(({ competition, onShowFormat }: Props) => {
  const {
    id,
    status,
    sport,
    location,
    drawFormat,
    drawFormatData: format,
    isUserAdmin,
    isOver,
  } = competition;
  const { navigation } = stores.services;
  const start = getMoment(competition.firstStart * 1000, competition.community?.timezone);
  const isOff = status === CompetitionStatus.Cancelled;
  const canUpdate = isUserAdmin && (status === CompetitionStatus.Draft || status === CompetitionStatus.Open);
  const setUpMatches = isUserAdmin
    ? () => void navigation.post(`/overlays/matches/upsert-match-format/${id}`)
    : undefined;
  return (
    <View>
      <View style={styles.grid}>
        <InformationSquareBox
          icon="ico-bibs"
          value={mostEntriesText(competition)}
          subValue={teamSizeText(competition)}
        />
        <InformationSquareBox
          icon={format.icon ?? 'ico-elimination'}
          value={format.title ?? i18n.s('CompetitionDetailFooterComponent:set_up_matches')}
          subValue={drawFormat && onShowFormat ? i18n.s('CompetitionMatchesPane:see_details') : undefined}
          onPress={drawFormat ? onShowFormat : setUpMatches}
        />
        <InformationSquareBox icon={sport && SPORT_ICON_MAP[sport.key]} value={levelsText(competition)} />
        <InformationSquareBox icon="ico-ball-boy" value={restrictionsText(competition)} />
      </View>
      <View style={styles.facts}>
        <Fact
          mark={<DateLeaf day={start} />}
          text={capitalize(
            start.format(i18n.s(competition.isPast ? 'datetime:full_day_format' : 'datetime:day_format')),
          )}
          note={`${start.format(i18n.s('datetime:time_format'))} · ${durationText(competition.duration)}`}
          isOff={isOff}
          isStruck={isOff}
          action={
            canUpdate && (
              <IconButton
                icon="ico-pen"
                size={18}
                color={Colors.BLUE}
                label={i18n.s('competitions:edit_details')}
                onPress={() => void navigation.post(`/overlays/competitions/update-competition/${id}`)}
                style={styles.flush}
              />
            )
          }
        />
        <PlaceFact
          location={location}
          isOff={isOff}
          onEdit={isUserAdmin && (!isOver || !location) ? () => editLocation(competition) : undefined}
        />
      </View>
      <ImportantDates competition={competition} />
      <Fees competition={competition} />
    </View>
  );
});

interface BoxProps {
  icon: IconName | undefined;
  value: string;
  subValue?: string;
  onPress?: () => void;
}

function InformationSquareBox({ icon, value, subValue, onPress }: BoxProps) {
  const content = (
    <>
      <SvgIcon name={icon} size={18} color={Colors.BLUE} />
      <View style={styles.words}>
        <Text size={13} weight={700} color={onPress && !subValue ? Colors.BLUE : Colors.BLACK}>
          {value}
        </Text>
        {subValue && (
          <Text size={12} weight={onPress ? 700 : 500} color={onPress ? Colors.BLUE : Colors.DARKGRAY}>
            {subValue}
          </Text>
        )}
      </View>
    </>
  );
  return onPress ? (
    <Touchable onPress={onPress} style={styles.box}>
      {content}
    </Touchable>
  ) : (
    <View style={styles.box}>{content}</View>
  );
}

const styles = StyleSheet.create({
  // Hides the right column's own border.
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginRight: -1 },
  box: {
    width: '50%',
    minHeight: verticalScale(56),
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(10),
    paddingVertical: scale(8),
    paddingLeft: scale(16),
    paddingRight: scale(6),
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.LIGHTERGRAY,
  },
  words: { flex: 1 },
  facts: { paddingVertical: verticalScale(6) },
  flush: { marginRight: scale(-10) },
});
