import { MeetParticipantStatus, MeetParticipantType } from 'contract';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { BaseComponent } from '~/components/base';
import { MeetParticipantAvatar, RoleMark } from '~/components/participants';
import { EmptyState, Images, Text, TileGrid } from '~/components/ui';
import stores from '~/stores';
import type { Meet, MeetParticipant } from '~/stores/meets';
import type { MeetPage } from '../page/MeetPage';
import { type ParticipantSection, participantSections } from './sections';

interface Props {
  page: MeetPage;
  meet: Meet;
}

const IN_A_ROW = 4;
const PICTURE = 62;

/** Who is in the meet, by their answer. */
export class MeetParticipantsOverlay extends BaseComponent<Props> {
  override componentName = 'MeetParticipantsOverlay';

  override template({ meet }: Props) {
    const sections = participantSections(meet);
    if (!sections.length)
      return (
        <View style={styles.page}>
          <EmptyState picture={Images.selectCommunity()} title={i18n.s('MeetMatches:no_participants')} />
        </View>
      );
    return (
      <TileGrid
        keyOf={({ id }) => id}
        columns={IN_A_ROW}
        sections={sections.map((section) => ({
          key: section.key,
          header: <SectionHead section={section} places={meet.numPlayers} />,
          items: section.participants,
        }))}
        renderTile={(entry) => <ParticipantTile participant={entry} sportId={meet.sportId} />}
      />
    );
  }
}

/** "CONFIRMED • 9/16" */
const SectionHead = ({ section, places }: { section: ParticipantSection; places: number }) => {
  const isConfirmed = section.key === String(MeetParticipantStatus.Approved);
  const count = section.participants.length;
  return (
    <View style={styles.head}>
      <Text type="groupLabel" role="heading">
        {i18n.s(section.title)} • {isConfirmed && places ? `${count}/${places}` : count}
      </Text>
    </View>
  );
};

const ParticipantTile = observer(
  ({ participant, sportId }: { participant: MeetParticipant; sportId: number }) => {
    const { reference, referenceId, referenceType } = participant;
    const isOwn = referenceId !== null && referenceId === stores.states.user.userId;
    const isGuest = referenceType === MeetParticipantType.PlusOne;
    return (
      <View style={styles.tile}>
        <MeetParticipantAvatar
          participant={participant}
          size={PICTURE}
          sportId={sportId}
          includeName
          includeSkillLevel
          name={isOwn && !isGuest ? i18n.s('common:you_') : unnamed(participant)}
        >
          {isGuest && reference && (
            <Text size={11} weight={500} align="center" color={Colors.DARKGRAY}>
              {i18n.s('meets:user_plus_one', { user: reference.name })}
            </Text>
          )}
        </MeetParticipantAvatar>
        <View style={styles.mark}>
          <RoleMark participant={participant} size={PICTURE} />
        </View>
      </View>
    );
  },
);

/** A place may be kept for nobody in particular. */
const unnamed = ({ name, referenceId }: MeetParticipant) =>
  referenceId === null && !name ? i18n.s('MeetDetailParticipantsComponent:reserved') : undefined;

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: Colors.WHITE },
  head: {
    minHeight: verticalScale(32),
    justifyContent: 'center',
    marginBottom: verticalScale(8),
    paddingHorizontal: scale(16),
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Colors.WHITEGRAY,
    backgroundColor: Colors.WHITE,
  },
  tile: { alignItems: 'center' },
  mark: { position: 'absolute', top: 0, width: scale(PICTURE) },
});
