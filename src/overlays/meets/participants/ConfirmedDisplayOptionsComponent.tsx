import { PICKLEBALL_SPORT_ID } from 'contract';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type IconName, SPORT_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale, window } from '~/common/scaling';
import { BottomPopup } from '~/components/ui';
import { Chip } from './Chip';
import { filterTypes } from './confirmedList';
import {
  courtIcon,
  courtsWord,
  DISPLAY_TAGS,
  sortName,
  tagColor,
  tagName,
  VISIBILITY_TYPE,
  type VisibilityType,
} from './displayTypes';
import type { ParticipantsTab } from './ParticipantsTab';
import { SheetRow } from './SheetRow';

interface Props {
  tab: ParticipantsTab;
}

/** The sheet for sorting the confirmed list, or for choosing what the cards show. */
export const ConfirmedDisplayOptionsComponent = observer(({ tab }: Props) => {
  const { modalType, modalVisible, close } = tab.display;
  const isSort = modalType === 'sort';
  return (
    <BottomPopup
      dismissible
      visible={modalVisible}
      onClose={close}
      title={i18n.s(isSort ? 'common:sort' : 'MeetDetailParticipantsComponent:visibility')}
      headerCta={isSort ? undefined : { text: i18n.s('common:finish'), action: close }}
      content={
        <ScrollView style={styles.list}>
          {isSort ? <SortRows tab={tab} /> : <VisibilityRows tab={tab} />}
        </ScrollView>
      }
    />
  );
});

const SortRows = observer(({ tab }: Props) => (
  <View role="radiogroup" aria-label={i18n.s('common:sort')}>
    {filterTypes(tab.meet, tab.now).map((sort) => (
      <SheetRow
        key={sort}
        role="radio"
        text={sortName(sort, tab.sport)}
        isOn={sort === tab.display.sortType}
        action={() => tab.display.onChangeConfirmedSortType(sort)}
      />
    ))}
  </View>
));

const VisibilityRows = observer(({ tab }: Props) => {
  const { display, sport } = tab;
  const label = (key: VisibilityType) =>
    i18n.s(`MeetDetailParticipantsComponent:${key}`, { courts: courtsWord(sport).toLowerCase() });
  const detail = (key: VisibilityType, icon?: IconName) => (
    <SheetRow
      role="checkbox"
      icon={icon}
      text={label(key)}
      isOn={display.shows(key)}
      action={() => display.toggleDetail(key)}
    />
  );
  return (
    <>
      {detail(VISIBILITY_TYPE.ShowSelfRating, sport && SPORT_ICON_MAP[sport.key])}
      {sport?.id === PICKLEBALL_SPORT_ID && detail(VISIBILITY_TYPE.ShowDuprRatings, 'ico-dupr')}
      {detail(VISIBILITY_TYPE.ShowAgeGroup, 'ico-ball-boy')}
      {detail(VISIBILITY_TYPE.ShowGender, 'ico-gender')}
      {detail(VISIBILITY_TYPE.ShowCourts, courtIcon(sport))}
      {display.clubTags.length > 0 && (
        <>
          <SheetRow
            icon="ico-people"
            text={label(VISIBILITY_TYPE.ShowClubTags)}
            action={display.onSelectAllClubTags}
          />
          <View style={styles.chips}>
            {display.clubTags.map(({ groupTagId, tag }) => (
              <Chip
                key={groupTagId}
                small
                label={tag}
                isOn={display.clubTagsVisibility.includes(groupTagId)}
                onPress={() => display.toggleClubTag(groupTagId)}
              />
            ))}
          </View>
        </>
      )}
      {tab.isHost && (
        <>
          <SheetRow
            icon="ico-tag"
            text={label(VISIBILITY_TYPE.ShowParticipantTags)}
            action={display.onSelectAllParticipantTags}
          />
          <View style={styles.chips}>
            {DISPLAY_TAGS.map((tag) => (
              <Chip
                key={tag}
                small
                label={tagName(tag)}
                color={tagColor(tag)}
                isOn={display.participantTagsVisibility.includes(tag)}
                onPress={() => display.toggleParticipantTag(tag)}
              />
            ))}
          </View>
        </>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  list: { maxHeight: (window.height * 2) / 3 },
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: scale(8),
    paddingLeft: scale(48),
    paddingRight: scale(16),
    paddingBottom: verticalScale(12),
  },
});
