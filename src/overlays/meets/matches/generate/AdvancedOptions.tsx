import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Colors } from '~/common/colors';
import i18n from '~/common/i18n';
import { FormRow, RowGroup, Stepper, SwitchRow } from '~/components/forms';
import { SvgIcon, Tappable, Text } from '~/components/ui';
import type { GenerateMeetMatchesModel } from './GenerateMeetMatchesModel';

export const AdvancedOptions = observer(
  ({ model, canToggle }: { model: GenerateMeetMatchesModel; canToggle: boolean }) => {
    const { advancedOptions: isOpen, totalRounds } = model;
    const limitTitle = i18n.s('matches:limit_rounds');
    return (
      <View>
        {canToggle && (
          <Tappable
            aria-expanded={isOpen}
            onPress={() => (model.advancedOptions = !isOpen)}
            style={styles.toggle}
          >
            <Text type="item">{i18n.s('common:advanced_options')}</Text>
            <SvgIcon name={isOpen ? 'ico-arrow-down' : 'ico-arrow-up'} size={14} color={Colors.DARKGRAY} />
          </Tappable>
        )}
        {isOpen && (
          <RowGroup>
            <SwitchRow
              icon="ico-reset"
              title={i18n.s('matches:clear_current_matches')}
              value={model.replaced.length > 0}
              disabled={!model.toPlay.length}
              onChange={(isOn) => (model.reset = isOn)}
            />
            {totalRounds > 0 && (
              <FormRow
                icon="ico-round-robin"
                title={limitTitle}
                note={i18n.s('MeetMatches:num_full_round_robin', { num: totalRounds })}
              >
                <Stepper
                  label={limitTitle}
                  value={model.limitRounds}
                  min={1}
                  max={totalRounds}
                  onChange={(limit) => (model.limitRounds = limit)}
                />
              </FormRow>
            )}
          </RowGroup>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  toggle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44 },
});
