import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { Option } from '~/components/forms';
import { isPastAfter24Hours, teeTime } from '~/components/participants';
import type { ContentProps } from './ParticipantSheet';

/** A golfer's tee time and caddie. A day after the meet they can only be read. */
export const GolfTeeTimeContent = observer(({ sheet, participant: { slot, jersey } }: ContentProps) => {
  const isReadOnly = isPastAfter24Hours(sheet.tab.meet, sheet.tab.now);
  const edit = isReadOnly ? undefined : () => sheet.onOpenSubOptions('tee_time_and_caddy');
  const row = (key: string, value?: string) =>
    (edit || value) && (
      <View style={styles.row}>
        <Option title={i18n.s(key)} value={value} action={edit} />
      </View>
    );
  return (
    <>
      {row('MeetParticipantRolesActionSheet:tee_time', slot === null ? undefined : teeTime(slot))}
      {row('MeetParticipantRolesActionSheet:requested_caddy', jersey || undefined)}
    </>
  );
});

const styles = StyleSheet.create({ row: { borderBottomWidth: 1, borderColor: Colors.WHITEGRAY } });
