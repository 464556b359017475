/*
 * Lists a competition's awards with pull-to-refresh and holds the state of the sheet for giving a
 * custom award. Pressing a row passes its award to the shared RecipientChoice, which makes the
 * sheet beside the scroll view visible. Adding an award leaves for another overlay instead. Since
 * everything is read from the competition inside an observer, changed awards show up without local
 * copies.
 */
import { AwardType } from 'contract';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import i18n from '~/common/i18n';
import { RowGroup } from '~/components/forms';
import { Button, scale } from '~/components/ui';
import stores from '~/stores';
import type { Competition } from '~/stores/competitions';
import { CompetitionResultsAwardsTrophies } from './CompetitionResultsAwardsTrophies';
import { CustomAwardRow } from './CustomAwardRow';
import { RecipientChoice } from './RecipientChoice';
import { UpsertAwardRecipient } from './UpsertAwardRecipient';

interface Props {
  competition: Competition;
  isRefreshing: boolean;
  onRefresh: () => void;
}

/** The podium, and below it the custom awards, oldest first. */
export const CompetitionAwards = observer(({ competition, isRefreshing, onRefresh }: Props) => {
  // Created once per mount, so the sheet's tab and selection survive re-renders. It keeps the
  // competition of the first render.
  const [choice] = useState(() => new RecipientChoice(competition));
  const custom = competition.awards
    .filter(({ type }) => type === AwardType.CompetitionGeneric)
    .toSorted((a, b) => a.createdAt - b.createdAt);
  // The path ends at the competition id. RecipientChoice.edit posts the same path with an award id
  // added, to open an existing award.
  const add = () =>
    stores.services.navigation.post(
      `/overlays/competitions/upsert-competition-custom-award/${competition.id}`,
    );
  return (
    <>
      <ScrollView
        tabIndex={0}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
      >
        <CompetitionResultsAwardsTrophies competition={competition} />
        <View style={styles.custom}>
          {custom.length > 0 && (
            <RowGroup>
              {custom.map((award) => (
                <CustomAwardRow
                  key={award.id}
                  competition={competition}
                  award={award}
                  onPress={() => choice.activate(award)}
                />
              ))}
            </RowGroup>
          )}
          {competition.isUserAdmin && (
            <Button
              type="blue-stroke"
              size="sm"
              fullWidth
              label={i18n.s('CompetitionResultsPane:add_an_award')}
              onPress={add}
            />
          )}
        </View>
      </ScrollView>
      <UpsertAwardRecipient choice={choice} />
    </>
  );
});

const styles = StyleSheet.create({
  custom: { gap: scale(12), padding: scale(12), paddingBottom: scale(32) },
});
