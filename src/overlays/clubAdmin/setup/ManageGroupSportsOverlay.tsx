/*
 * Lets the user pick one of their own sports for a club and then a level within it. The form holds
 * both ids, and the level choices are built from the selected sport, so they appear only after a
 * sport is chosen. Saving goes through the groups service; a draft then moves on to the name step,
 * while an existing club's page just closes.
 */
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { Storage } from '~/common/storage';
import { Form, RadioGroup } from '~/components/forms';
import { sportName } from '~/components/sports/sportNames';
import { Colors, LinkButton, scale, SPORT_ICON_MAP, Text } from '~/components/ui';
import { NEW_CLUB } from '~/stores/groups';
import { ClubAdminOverlay } from '../ClubAdminOverlay';
import { levelOptions } from '../options';
import { SetupStep } from './SetupStep';
import { SetupTile, TILE_MARGIN } from './SetupTile';

/** Chooses a club's sport among the user's own, and its level. */
export default class ManageGroupSportsOverlay extends ClubAdminOverlay {
  /**
   * A sport id of 0 is turned into null by ||, which keeps the arrow hidden. The level uses ??, so
   * only a missing one becomes null.
   */
  private readonly form = new Form({
    initial: { sportId: this.club?.sportId || null, sportLevelId: this.club?.sportLevelId ?? null },
    // The sport id can be asserted here because the arrow that saves is rendered only once it is
    // not null. The level may still be null.
    save: ({ sportId, sportLevelId }) =>
      this.stores.services.groups.updateSport(this.groupId, sportId!, sportLevelId),
    // The sport step is not replaced when the name step opens, so the user can come back to it.
    onSuccess: () =>
      this.isDraft
        ? this.stores.services.navigation.post(`/overlays/groups/manage-group-name/${NEW_CLUB}/onboard`)
        : this.close(),
  });

  /** A level belongs to one sport. */
  private readonly selectSport = (sportId: number) => {
    // Choosing sport 5 after sport 3 with level 7 gives sport 5 and no level. Pressing sport 3
    // again changes nothing and keeps level 7.
    if (sportId !== this.form.values.sportId) this.form.set({ sportId, sportLevelId: null });
  };

  protected override renderClub() {
    const { form } = this;
    const { sportId } = form.values;
    const selectedSport = sportId === null ? undefined : Storage.sports.getSportById(sportId);
    // Labels are made before sorting, so the order follows the names on screen. The sort returns a
    // new array and leaves its input alone.
    const sports = this.stores.states.user.sports
      .map((sport) => ({ value: sport.id, label: sportName(sport), icon: SPORT_ICON_MAP[sport.key] }))
      .toSorted((a, b) => compareNames(a.label, b.label));
    const title = i18n.s('GroupSettings:select_sport');
    // Sports stand three to a row and levels two to a row, while the level choice with the value
    // null fills a row of its own.
    return (
      <SetupStep title={title} onBack={this.close} next={sportId !== null && form.button()}>
        <RadioGroup
          label={title}
          heading="none"
          options={sports}
          value={sportId}
          onChange={this.selectSport}
          optionsStyle={styles.grid}
          renderOption={(choice) => <SetupTile {...choice} width="33.33%" />}
        />
        {selectedSport && (
          <RadioGroup
            label={i18n.s('GroupSettings:select_level')}
            heading="groupLabel"
            options={levelOptions(selectedSport)}
            {...form.field('sportLevelId')}
            optionsStyle={styles.grid}
            renderOption={(choice) => (
              <SetupTile {...choice} width={choice.value === null ? '100%' : '50%'} />
            )}
          />
        )}
        <View style={styles.addSport}>
          <Text type="body" color={Colors.DARKGRAY}>
            {i18n.s('groups:add_new_sport_question')}
          </Text>
          <LinkButton
            label={i18n.s('common:add_sport')}
            onPress={() => this.stores.services.navigation.post('/overlays/manage-sports/group-adding')}
          />
        </View>
      </SetupStep>
    );
  }
}

/**
 * The tiles carry their spacing inside their width, so any gap would push the third 33.33% tile
 * onto the next row. The negative margin cancels the outer tiles' padding and lines the grid up
 * with the rest of the page.
 */
const styles = StyleSheet.create({
  grid: { gap: 0, margin: -TILE_MARGIN },
  addSport: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: scale(5) },
});
