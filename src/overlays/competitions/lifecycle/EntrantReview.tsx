import { observer } from 'mobx-react-lite';
import { type ReactElement, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { TeamAvatar } from '~/components/competitions/TeamAvatar';
import { Colors, FlashList, Footer, OverlayHeader, scale, Text, Touchable } from '~/components/ui';
import type { Competition, CompetitionTeam } from '~/stores/competitions';
import { CompetitionTeamCardComponent } from '../participants/cards/CompetitionTeamCardComponent';
import { PaidPill } from '../participants/cards/PaidPill';
import { ParticipantSheets, UpsertCompetitionModal } from '../participantSheets';
import type { SheetProps } from '../participantSheets/ParticipantSheets';

interface Section {
  heading: string;
  teams: readonly CompetitionTeam[];
}

interface Props {
  competition: Competition;
  title: string;
  /** What the step does. */
  note: ReactElement;
  sections: readonly Section[];
  footer: ReactNode;
  onBack: () => void;
}

/** A step that organizers confirm, with the teams or players that they should look at first. */
export const EntrantReview = observer(({ competition, title, note, sections, footer, onBack }: Props) => {
  const [sheets] = useState(() => new ParticipantSheets({ competition: () => competition }));
  return (
    <View style={styles.page}>
      <OverlayHeader title={title} showBackButton shadow={false} onBack={onBack} />
      <FlashList<Section | CompetitionTeam>
        data={sections.flatMap((section) => [section, ...section.teams])}
        keyExtractor={(item) => ('heading' in item ? item.heading : item.id)}
        getItemType={(item) => ('heading' in item ? 'heading' : 'team')}
        renderItem={({ item }) =>
          'heading' in item ? (
            <Text type="section" role="heading" style={styles.heading}>
              {item.heading}
            </Text>
          ) : (
            <EntrantRow sheets={sheets} competition={competition} team={item} />
          )
        }
        ListHeaderComponent={note}
      />
      <Footer>{footer}</Footer>
      <UpsertCompetitionModal sheets={sheets} />
    </View>
  );
});

/** A team that opens its page, or a single player who opens the sheet that can confirm them. */
const EntrantRow = observer(({ sheets, competition, team }: SheetProps & { team: CompetitionTeam }) => {
  const member = competition.isSinglePlayer && competition.getTeamMembers(team.id)[0];
  const player = member && member.participant;
  if (!player)
    return <CompetitionTeamCardComponent competition={competition} team={team} style={styles.card} />;
  return (
    <Touchable onPress={() => sheets.onOpenMemberRolesModal(member)} style={styles.row}>
      <TeamAvatar competition={competition} team={team} />
      <Text type="item" numberOfLines={2} style={styles.words}>
        {player.name || i18n.s('MeetDetailParticipantsComponent:reserved')}
      </Text>
      <View>
        <PaidPill mark={team.isPaid} />
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.WHITE },
  heading: { paddingVertical: scale(12), paddingHorizontal: scale(16), backgroundColor: Colors.PALEYELLOW },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: scale(12),
    paddingVertical: scale(8),
    paddingHorizontal: scale(16),
  },
  words: { flex: 1 },
  card: { marginVertical: scale(8), marginHorizontal: scale(12) },
});
