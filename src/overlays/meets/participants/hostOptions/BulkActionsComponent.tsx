import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { scale, verticalScale } from '~/common/scaling';
import { Button } from '~/components/ui';
import { Chip } from '../Chip';
import { ChoiceRow } from '../ChoiceRow';
import { tagColor, tagName } from '../displayTypes';
import type { ParticipantsTab } from '../ParticipantsTab';
import { TeamChoices } from '../TeamChoices';
import { UpsertMatchEditMatchComponent } from './UpsertMatchEditMatchComponent';
import { type BulkSelection, bulkTags } from './BulkSelection';

interface Props {
  tab: ParticipantsTab;
  bulk: BulkSelection;
  onBulkActions: () => void;
}

/** Gives one tag or one team to many participants at once. */
export const BulkActionsComponent = observer(({ tab: { meet, now }, bulk, onBulkActions }: Props) => (
  <View style={styles.page}>
    <ChoiceRow title={i18n.s('MeetParticipantRolesActionSheet:tags')}>
      {bulkTags(meet, now).map((tag) => (
        <Chip
          key={tag}
          label={tagName(tag)}
          color={tagColor(tag)}
          isOn={tag === bulk.tagActive}
          onPress={() => bulk.onToggleTag(tag)}
        />
      ))}
    </ChoiceRow>
    {!meet.isGolfTeeTime && (
      <TeamChoices title={i18n.s('common:teams')} chosen={bulk.teamActive} onPress={bulk.onToggleTeam} />
    )}
    <UpsertMatchEditMatchComponent
      meet={meet}
      participants={bulk.participants}
      playersSelected={bulk.playersSelected}
      existings={bulk.existings}
      onSelectParticipant={bulk.onSelectParticipant}
    />
    {bulk.applyLabel && <Button label={bulk.applyLabel} onPress={onBulkActions} style={styles.apply} />}
  </View>
));

const styles = StyleSheet.create({
  page: { height: verticalScale(480), flexShrink: 1 },
  apply: { width: 'auto', marginHorizontal: scale(16), marginVertical: verticalScale(10) },
});
