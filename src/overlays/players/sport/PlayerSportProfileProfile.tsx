/*
 * Shows the profile tab: fact tiles in a row, then skills, then trophies. The sport definition and
 * the player's profile in it go together through sportFacts and sportSkills, which decide what
 * there is to show, while this pane only arranges the results.
 */
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { safeBottomSpace } from '~/common/scaling';
import { Skill } from '~/components/players/Skill';
import { sportFacts, sportSkills } from '~/components/players/sportFacts';
import { Colors, scale, verticalScale } from '~/components/ui';
import stores from '~/stores';
import { SportFactTile } from './SportFactTile';
import type { SportPaneProps } from './SportPaneProps';
import { TrophyCard } from './TrophyCard';

/**
 * Takes only the id from the player; everything else on the pane comes from the sport profile.
 */
export const PlayerSportProfileProfile = observer(({ player: { userId }, sportProfile }: SportPaneProps) => {
  const { sport, trophies } = sportProfile;
  // The overlay already turns away a profile without a sport, but the field's type still allows
  // it, and the helpers below need one.
  if (!sport) return null;
  // Handed to sportFacts, whose tiles may differ for the user's own page.
  const isOwn = userId === stores.states.user.userId;
  const skills = sportSkills(sport, sportProfile, 'page');
  return (
    <ScrollView tabIndex={0} style={styles.pane} contentContainerStyle={styles.content}>
      <View style={styles.tiles}>
        {sportFacts(sport, sportProfile, { userId, isOwn, place: 'page' }).map((fact) => (
          <SportFactTile key={fact.key} fact={fact} />
        ))}
      </View>
      {skills.length > 0 && (
        <View style={styles.skills}>
          {skills.map((skill) => (
            <Skill key={skill.id} skill={skill} showAwards style={styles.skill} />
          ))}
        </View>
      )}
      {trophies.map((trophy) => (
        <TrophyCard key={trophy.awardId} trophy={trophy} />
      ))}
    </ScrollView>
  );
});

/**
 * Skills take a quarter of the row each and wrap after four. The row's margin of -6 eats into the
 * content's side padding of 12, leaving 6 at each edge. The top padding also gives room to the
 * badge that juts out above a tile.
 */
const styles = StyleSheet.create({
  pane: { backgroundColor: Colors.LIGHTBLUE },
  content: {
    gap: verticalScale(12),
    paddingTop: verticalScale(22),
    paddingHorizontal: scale(12),
    paddingBottom: safeBottomSpace + verticalScale(24),
  },
  tiles: { flexDirection: 'row', gap: scale(8) },
  skills: { flexDirection: 'row', flexWrap: 'wrap', rowGap: verticalScale(10), marginHorizontal: scale(-6) },
  skill: { width: '25%', paddingHorizontal: scale(1) },
});
