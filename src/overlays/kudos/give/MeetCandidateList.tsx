/*
 * Lists the candidates of a meet as rows of tiles, grouped by team or ordered by name. The data
 * sets the first order: by team if at least one candidate has a team, otherwise by name. Pressing
 * the button switches to the other order, and from then on the user's choice counts. Both orders
 * give sections of the same shape, so one SectionList draws either.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { chunk } from '~/common/utilities';
import { TeamBib } from '~/components/participants/TeamBib';
import { Colors, scale, Text, verticalScale } from '~/components/ui';
import { DropdownButton } from '../DropdownButton';
import { CandidateTiles, COLUMNS } from './CandidateTiles';
import type { KudosDraft } from './KudosDraft';
import type { MeetCandidate } from './meetCandidates';

/**
 * Groups the players who have no team. It also serves as the last part of their heading's
 * translation key, and it keeps the bib from being drawn.
 */
const UNASSIGNED = 'unassigned';

const teamOf = ({ participant }: MeetCandidate) => participant.teamId ?? UNASSIGNED;
const nameOf = ({ participant }: MeetCandidate) => participant.reference?.name ?? '';
/**
 * Gives -1, 0 or 1: Ann against Bo is 0 - 1 = -1, so Ann comes first. Equal names give 0 and keep
 * the meet's order, as the sort is stable.
 */
const byName = (a: MeetCandidate, b: MeetCandidate) =>
  Number(nameOf(a) > nameOf(b)) - Number(nameOf(a) < nameOf(b));

interface Props {
  draft: KudosDraft;
  candidates: readonly MeetCandidate[];
}

/** The players of a meet, by team or by name. */
export const MeetCandidateList = observer(({ draft, candidates }: Props) => {
  // Undefined until the button is pressed, so that the default can still follow candidates that
  // change.
  const [chosenSort, setChosenSort] = useState<'teams' | 'alphabetical'>();
  // A Set keeps the order of first appearance, so the teams come in the order of their first
  // candidate.
  const teams = [...new Set(candidates.map(teamOf))];
  const sort = chosenSort ?? (teams.some((team) => team !== UNASSIGNED) ? 'teams' : 'alphabetical');
  // Rows are cut within each section: teams of 5 and 3 give rows of 4, 1 and 3, while the same 8
  // players by name give 4 and 4.
  const sections =
    sort === 'teams'
      ? teams.map((key) => ({
          key: key as string,
          data: chunk(
            candidates.filter((one) => teamOf(one) === key),
            COLUMNS,
          ),
        }))
      : [{ key: sort, data: chunk(candidates.toSorted(byName), COLUMNS) }];
  const sortName = i18n.s(`MeetDetailParticipantsComponent:sort.${sort}`);
  return (
    <SectionList
      sections={sections}
      keyExtractor={([first]) => String(first!.userId)}
      ListHeaderComponent={
        <DropdownButton
          onPress={() => setChosenSort(sort === 'teams' ? 'alphabetical' : 'teams')}
          style={styles.sort}
        >
          <Text size={12.5} color={Colors.DARKGRAY}>
            {i18n.s('MeetDetailParticipantsComponent:sort') + sortName}
          </Text>
        </DropdownButton>
      }
      renderSectionHeader={({ section: { key } }) =>
        sort === 'teams' ? (
          <View style={styles.team}>
            {key !== UNASSIGNED && <TeamBib teamId={key} size={18} align="center" />}
            <Text type="section" role="heading">
              {i18n.s(`teams:${key}`)}
            </Text>
          </View>
        ) : null
      }
      renderItem={({ item }) => <CandidateTiles draft={draft} candidates={item} />}
      renderSectionFooter={() => <View style={styles.gap} />}
      stickySectionHeadersEnabled={false}
    />
  );
});

const styles = StyleSheet.create({
  sort: { alignSelf: 'flex-start', marginHorizontal: scale(16) },
  team: { flexDirection: 'row', alignItems: 'center', gap: scale(8), paddingHorizontal: scale(16) },
  gap: { height: verticalScale(18) },
});
