import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { Card, scale, SvgIcon, Text, Touchable } from '~/components/ui';
import type { ManageSeedsModel, SeedRow } from './ManageSeedsModel';
import { ManageSeedsTeam } from './ManageSeedsTeam';

/** The bracket in seed order and, while it can be changed, the teams that could be added to it. */
export const ManageSeedsTeams = observer(({ model }: { model: ManageSeedsModel }) => {
  const [isExpanded, setExpanded] = useState(false);
  const { seededTeams, otherBracketTeams, unseededTeams, seedingFixed, isPlayoffs } = model;
  const renderRows = (rows: SeedRow[]) => (
    <Card>
      {rows.map((row, index) => (
        <ManageSeedsTeam
          key={row.team.id}
          model={model}
          row={row}
          isFirst={index === 0}
          isLast={index === rows.length - 1}
        />
      ))}
    </Card>
  );
  return (
    <View style={styles.lists}>
      {seededTeams.length ? (
        renderRows(seededTeams)
      ) : (
        <Text type="note" align="center">
          {i18n.s('competitions:empty_bracket')}
        </Text>
      )}
      {!seedingFixed && otherBracketTeams.length > 0 && (
        <>
          <Touchable
            aria-expanded={isExpanded}
            style={styles.heading}
            onPress={() => setExpanded(!isExpanded)}
          >
            <Text type="groupLabel">
              {`${i18n.s(isPlayoffs ? 'matches:consolation' : 'matches:playoffs')} · ${otherBracketTeams.length}`}
            </Text>
            <SvgIcon name={isExpanded ? 'ico-arrow-up' : 'ico-arrow-down'} size={14} />
          </Touchable>
          {isExpanded && renderRows(otherBracketTeams)}
        </>
      )}
      {!seedingFixed && unseededTeams.length > 0 && (
        <>
          <View style={styles.heading}>
            <Text type="groupLabel">{`${i18n.s('competitions:disqualified')} · ${unseededTeams.length}`}</Text>
          </View>
          {renderRows(unseededTeams)}
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  lists: { paddingHorizontal: scale(12), paddingBottom: scale(32) },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingHorizontal: scale(4),
  },
});
