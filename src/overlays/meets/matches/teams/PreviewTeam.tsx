/*
 * Draws one generated team in the preview: bib and name, the figures that were balanced, and a row
 * of players that scrolls sideways. The team holds the dealt players with their skill value and
 * gender, while pictures, names and levels come from the drafts, found by id through the model.
 * Pressing a player hands their draft to the parent. Skill and gender are shown when the model
 * balances them.
 */
import { PlayerGender } from 'contract';
import { observer } from 'mobx-react-lite';
import { FlatList, StyleSheet, View } from 'react-native';
import { Colors, GENDER_ICON_MAP } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale } from '~/common/scaling';
import { genderOf, TeamBib } from '~/components/participants';
import { SvgIcon, Text, Touchable } from '~/components/ui';
import { ParticipantPicture } from '../../participants/ParticipantPicture';
import { averageLevelName, shortLevelName } from '../skill';
import type { GenerateTeamsModel } from './GenerateTeamsModel';
import type { PlayerDraft } from './PlayerDraft';
import { PlayerName, PositionName } from './PlayerName';
import type { DealtTeam } from './TeamGenerator';

interface Props {
  model: GenerateTeamsModel;
  team: DealtTeam;
  onSelect: (draft: PlayerDraft) => void;
}

/**
 * An observer of its own, because the list calls renderItem outside the render of the team, where
 * reads of observables would not be tracked. A new level or position can so redraw the player by
 * itself.
 */
const PreviewPlayer = observer(({ model, draft, onSelect }: Omit<Props, 'team'> & { draft: PlayerDraft }) => {
  const { meet } = model;
  const { participant, level } = draft;
  // Left out when gender plays no part in the balancing, even if it is known.
  const gender = model.balanceGender ? genderOf(participant) : null;
  // The position comes from the model's current place and not from the draft, since the draft
  // holds just what was forced before the deal.
  return (
    <Touchable onPress={() => onSelect(draft)} style={styles.player}>
      <ParticipantPicture participant={participant} startDateTime={meet.startDateTime} size={56} />
      <PlayerName meet={meet} participant={participant} size={11} align="center" />
      {/* Beside a name that wraps, the icon would sit halfway to the next player. */}
      <View style={styles.facts}>
        {gender && <SvgIcon name={GENDER_ICON_MAP[gender]} size={10} color={Colors.DARKGRAY} />}
        {model.balanceSkill && meet.sport && level && (
          <Text size={10.5} weight={500} align="center" color={Colors.DARKGRAY}>
            {shortLevelName(meet.sport, level)}
          </Text>
        )}
      </View>
      <PositionName sport={meet.sport} positionId={model.placeOf(draft).positionId} />
    </Touchable>
  );
});

/** One generated team: its figures, and its players in a row. */
export const PreviewTeam = observer(({ model, team: { teamId, players }, onSelect }: Props) => {
  // False when skill is not balanced. In that case, or when no average name results, the line
  // below the header is left out.
  const skill =
    model.balanceSkill &&
    averageLevelName(
      model.meet.sport,
      players.map(({ skillValue }) => skillValue),
    );
  // Used both as the heading and as the label that a screen reader gives to the whole group.
  const name = i18n.s(`teams:${teamId}`);
  // The counts are taken from the dealt players: two men and a woman show 2 and 1, and somebody
  // without a known gender is in neither. Mapping the players to drafts during this render lets
  // the team notice a player who is moved in or out, and gives the list a new array, without which
  // it would not redraw its items.
  return (
    <View role="group" aria-label={name} style={styles.team}>
      <View style={styles.header}>
        <TeamBib teamId={teamId} align="center" />
        <Text type="section" role="heading">
          {name}
        </Text>
        {model.balanceGender &&
          [PlayerGender.Male, PlayerGender.Female].map((gender) => (
            <View key={gender} style={styles.count}>
              <SvgIcon
                name={GENDER_ICON_MAP[gender]}
                size={12}
                color={Colors.DARKGRAY}
                label={i18n.s(`common:gender.${gender}`)}
              />
              <Text size={13} color={Colors.DARKGRAY}>
                {players.filter((each) => each.gender === gender).length}
              </Text>
            </View>
          ))}
      </View>
      {skill ? (
        <Text type="note" style={styles.average}>
          {i18n.s('GenerateTeamsOverlay:avg_skill', { skill })}
        </Text>
      ) : null}
      <FlatList
        horizontal
        data={players.map(({ id }) => model.draftOf(id))}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <PreviewPlayer model={model} draft={item} onSelect={onSelect} />}
        initialNumToRender={5}
        maxToRenderPerBatch={5}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.players}
      />
    </View>
  );
});

/**
 * A player has a fixed width, so short and long names keep the same spacing and the names wrap
 * inside it.
 */
const styles = StyleSheet.create({
  team: { paddingVertical: scale(12), borderTopWidth: 1, borderTopColor: Colors.WHITEGRAY },
  header: { flexDirection: 'row', alignItems: 'center', gap: scale(8), paddingHorizontal: scale(16) },
  count: { flexDirection: 'row', alignItems: 'center', gap: scale(2) },
  facts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: scale(2),
    maxWidth: '100%',
  },
  average: { paddingTop: scale(4), paddingHorizontal: scale(16) },
  players: { paddingHorizontal: scale(8), paddingTop: scale(10) },
  player: { width: scale(78), alignItems: 'center', gap: scale(2), paddingHorizontal: scale(1) },
});
