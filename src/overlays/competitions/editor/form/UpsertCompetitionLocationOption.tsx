/*
 * Draws the form rows for the community, the place and the start of a competition. The component
 * observes the editor and its draft, so a value written by a picker redraws its row without local
 * state. Community and place go back through the editor's own callbacks, while the time picker is
 * handed the draft itself. A row turns to its error look only when the editor asks for
 * highlighting and the row's value is missing.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { formatDateFromUnix } from '~/common/time';
import { CommunityRow, searchPlace } from '~/components/activityForm';
import { scale, verticalScale } from '~/components/ui';
import stores from '~/stores';
import type { CompetitionEditor } from '../CompetitionEditor';
import { DatetimePickerType, pickTime } from '../times';
import { UpsertCompetitionFormOption as Row } from './UpsertCompetitionFormOption';

/** Community, location and start. */
export const UpsertCompetitionLocationOption = observer(({ editor }: { editor: CompetitionEditor }) => {
  // `isPlaceChosen` is kept apart from `location`: with no location but a choice made, the row
  // reads as to be determined and shows no error.
  const { draft, showHighlightedRed, isPlaceChosen } = editor;
  // The community row is judged by the `community` object and not by `communityId`, so an id
  // without its object still counts as missing once errors are highlighted.
  const { community, communityId, location, startDateTime } = draft;
  const pattern = i18n.s('UpsertCompetitionOverlay:start_date_time_format');
  return (
    <View style={styles.rows}>
      {stores.states.user.communityIds.length > 1 && (
        <CommunityRow
          value={communityId}
          onChange={editor.selectCommunity}
          renderRow={(open) => (
            <Row
              icon="ico-home"
              title={community?.name ?? i18n.s('common:community')}
              subtitle={community && i18n.s('common:community')}
              hasError={showHighlightedRed && !community}
              action={open}
            />
          )}
        />
      )}
      <Row
        icon="ico-map-pin"
        title={
          location?.name ??
          i18n.s(isPlaceChosen ? 'common:to_be_determined' : 'UpsertCompetitionOverlay:choose_location')
        }
        subtitle={location?.address}
        hasError={showHighlightedRed && !isPlaceChosen}
        action={() => searchPlace(communityId, location, editor.onSelectLocation, editor.selectCommunity)}
      />
      <Row
        icon="ico-calendar"
        title={
          startDateTime
            ? formatDateFromUnix(startDateTime, community?.timezone, pattern)
            : i18n.s('UpsertCompetitionOverlay:choose_competition_starting_time')
        }
        subtitle={i18n.s('UpsertCompetitionOverlay:competition_starting_date_time.description')}
        hasError={showHighlightedRed && !startDateTime}
        action={() => pickTime(draft, DatetimePickerType.StartingTime)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  rows: { paddingVertical: verticalScale(6), paddingHorizontal: scale(16) },
});
