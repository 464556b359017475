/*
 * Runs the competition overlay against the test API, once for an edit and once for a create. Both
 * tests end by loading the competition again, so they check what was stored and not just what the
 * screen shows.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CompetitionParticipantStatus } from 'contract';
import i18n from '~/common/i18n';
import stores from '~/stores';
import { loadCompetition } from '../../../../test/api/competitions';
import { as, openPage } from '../../../../test/pages';
import { competitionNamed } from '../../../../test/sweep/find';
import type UpsertCompetitionOverlay from './UpsertCompetitionOverlay';
import { DatetimePickerType, setTime } from './times';

test('an edit survives the deletion of the club tag that the competition is for, and asks for another', async () => {
  const hanh = await as('hanh');
  const { id, references } = await competitionNamed(hanh, 'Nội bộ đội A');
  // Read before the tag is deleted, because the last expectation compares the stored reference
  // with this value.
  const [{ reference_id, sub_reference }] = references;
  await hanh.send('DELETE', `/groups/${reference_id}/tags/${sub_reference}`);
  await openPage(`/overlays/competitions/update-competition/${id}`, { user: 'hanh' });
  await screen.findByText(i18n.s('groups:tags_deleted'));
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Giải nội bộ');
  await fireEvent.press(screen.getByText('Save'));
  await waitFor(async () => expect((await loadCompetition(hanh, id)).name).toBe('Giải nội bộ'));
  expect((await loadCompetition(hanh, id)).references[0]!.sub_reference).toBe(sub_reference);
});

test('a competition created for a player gets the default name and invites them, once', async () => {
  const [marcus, ida] = [await as('marcus'), await as('ida')];
  await openPage(`/overlays/competitions/create-competition/player/${ida.id}`, { user: 'marcus' });
  await fireEvent.press(await screen.findByText('Continue'));
  const { editor, save } = stores.states.navigation.overlays.at(-1) as unknown as UpsertCompetitionOverlay;
  const { draft, onSelectLocation } = editor!;
  // Replaced by a stub so that the overlay stays where it is after saving, and so that the target
  // it was given can be read below.
  const postFrom = jest.spyOn(stores.services.navigation, 'postFrom').mockResolvedValue();

  await act(async () => {
    setTime(draft, DatetimePickerType.StartingTime, new Date(Date.now() + 86_400_000));
    draft.duration = 86_400;
    await save.run();
  });
  // The place has not been chosen yet, so `prepareToSave` returns null and nothing is sent.
  expect(postFrom).not.toHaveBeenCalled();
  // A null location counts as a choice. Two overlapping saves and one after them must together
  // lead on just once.
  await act(async () => {
    onSelectLocation(null);
    await Promise.all([save.run(), save.run()]);
    await save.run();
  });

  expect(postFrom).toHaveBeenCalledTimes(1);
  // The path ends in the id and `create-competition`, which makes the id the second segment from
  // the end.
  const id = postFrom.mock.calls[0]![1].split('/').at(-2)!;
  const { name, participants } = await loadCompetition(marcus, id);
  expect(name).toMatch(/^Marcus.*'s .* competition$/);
  expect(participants).toContainEqual(
    expect.objectContaining({ reference_id: ida.id, status: CompetitionParticipantStatus.Invited }),
  );
  // The draft that the form edits must stay out of the store's list, even after its competition
  // was created.
  expect(stores.states.competitions.competitions).not.toContain(draft);
});
