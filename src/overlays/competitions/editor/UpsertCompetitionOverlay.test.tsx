import { act, fireEvent, screen } from '@testing-library/react-native';
import { CompetitionParticipantStatus } from 'contract';
import stores from '~/stores';
import { loadCompetition } from '../../../../test/apiCompetition';
import { as, openPage } from '../../../../test/pages';
import type UpsertCompetitionOverlay from './UpsertCompetitionOverlay';
import { DatetimePickerType, setTime } from './times';

test('a competition created for a player gets the default name and invites them, once', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  await openPage(`/overlays/competitions/create-competition/player/${ida.id}`, { user: 'marcus' });
  await fireEvent.press(await screen.findByText('Continue'));
  const { editor, save } = stores.states.navigation.overlays.at(-1) as unknown as UpsertCompetitionOverlay;
  const { draft, onSelectLocation } = editor!;
  const post = jest.spyOn(stores.services.navigation, 'post').mockResolvedValue();

  await act(async () => {
    setTime(draft, DatetimePickerType.StartingTime, new Date(Date.now() + 86_400_000));
    draft.duration = 86_400;
    await save.run();
  });
  expect(post).not.toHaveBeenCalled();
  await act(async () => {
    onSelectLocation(null);
    await Promise.all([save.run(), save.run()]);
    await save.run();
  });

  expect(post).toHaveBeenCalledTimes(1);
  const { name, participants } = await loadCompetition(marcus, post.mock.calls[0]![0].split('/').at(-2)!);
  expect(name).toMatch(/^Marcus.*'s .* competition$/);
  expect(participants).toContainEqual(
    expect.objectContaining({ reference_id: ida.id, status: CompetitionParticipantStatus.Invited }),
  );
  expect(stores.states.competitions.competitions).not.toContain(draft);
});
