/*
 * Shows suggested players below a level filter and a row of gender toggles. The filters keep no
 * state here: they call the invitation, and the pane renders again from the levelId, gender and
 * suggested list that it reads back. An empty list is replaced by an offer to invite a friend to
 * the app.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { HorizontalLevelsFilter } from '~/components/sports/HorizontalLevelsFilter';
import {
  Colors,
  EmptyState,
  GENDER_ICON_MAP,
  Images,
  PagedListView,
  scale,
  SvgIcon,
  Tappable,
  Text,
} from '~/components/ui';
import type { Invitation } from '../Invitation';
import { RowPlayer } from './RowPlayer';

/**
 * Also the order on screen. Each value has to be a key of GENDER_ICON_MAP and have a
 * `common:gender.` text, so a new one needs both.
 */
const GENDERS = ['M', 'F', 'N'] as const;

/** Players of the target's community and sport, most recently seen first. */
export const SuggestedPane = observer(({ invitation }: { invitation: Invitation }) => {
  // Without a sport there are no levels to choose from, so that filter is left out and only the
  // genders remain.
  const sport = invitation.target.scope?.sport;
  return (
    <>
      {sport && (
        <HorizontalLevelsFilter
          sportId={sport.id}
          initialSelectedLevelId={invitation.levelId}
          onChangeLevel={invitation.filterByLevel}
        />
      )}
      <View style={styles.genders}>
        {GENDERS.map((gender) => {
          // At most one toggle is on despite the checkbox role, because all are compared with a
          // single value: with 'F' chosen, 'M' and 'N' are off.
          const isOn = gender === invitation.gender;
          const color = isOn ? Colors.BLUE : Colors.BLACK;
          return (
            <Tappable
              key={gender}
              role="checkbox"
              aria-checked={isOn}
              onPress={() => invitation.toggleGender(gender)}
              style={styles.gender}
            >
              <SvgIcon name={GENDER_ICON_MAP[gender]} size={16} color={color} />
              <Text size={13} weight={isOn ? 800 : 600} color={color}>
                {i18n.s(`common:gender.${gender}`)}
              </Text>
            </Tappable>
          );
        })}
      </View>
      <PagedListView
        list={invitation.suggested}
        renderItem={(player) => <RowPlayer player={player} invitation={invitation} />}
        empty={
          <EmptyState
            picture={Images.noResults()}
            title={i18n.s('InviteFriendsOverlay:cant_find_any_players')}
            action={{
              label: `${i18n.s('InviteFriendsOverlay:invite_yours_friend')} ${i18n.s('InviteFriendsOverlay:to_zumaro')}`,
              onPress: invitation.inviteToApp,
            }}
          />
        }
      />
    </>
  );
});

/**
 * Wrapping lets the toggles move to a second line where the translated labels are too wide for
 * one.
 */
const styles = StyleSheet.create({
  genders: { flexDirection: 'row', flexWrap: 'wrap', columnGap: scale(20), paddingHorizontal: scale(16) },
  gender: { flexDirection: 'row', alignItems: 'center', gap: scale(6), minHeight: scale(32) },
});
