import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import i18n from '~/common/i18n';
import { compareNames } from '~/common/utilities';
import { ownName } from '~/components/participants';
import { Button } from '~/components/ui';
import type { MeetParticipant } from '~/stores/meets';
import { returnToMeet } from '../links';
import { PlayerGrid } from '../PlayerGrid';
import { Problem } from '../Problem';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';
import { PickerHeading } from './PickerHeading';

const byName = (a: MeetParticipant, b: MeetParticipant) =>
  Number(!ownName(a)) - Number(!ownName(b)) || compareNames(ownName(a), ownName(b));

export const PlayerPicker = observer(({ model }: { model: GenerateMeetMatchesModel }) => {
  const { meet, confirmedParticipants } = model;
  if (!confirmedParticipants.length)
    return (
      <>
        <Problem text={i18n.s('MeetMatches:no_participants')} />
        <Button
          size="sm"
          label={i18n.s('MeetMatches:manage_participants.cta')}
          onPress={() => returnToMeet(meet, 'participants')}
        />
      </>
    );
  return (
    <View>
      <PickerHeading title={i18n.s('matches:select_players')} onSelectAll={model.toggleAll} />
      {!model.hasEnoughTeams && <Problem text={i18n.s('MeetMatches:not_enough_players')} />}
      <PlayerGrid
        meet={meet}
        players={confirmedParticipants.toSorted(byName)}
        size={48}
        showLevel
        selection={{ ids: model.selectedParticipantIds, onToggle: model.toggleParticipant }}
      />
    </View>
  );
});
