import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { createCompetition, loadCompetition } from '../../../../test/api/competitions';
import { as, openPage } from '../../../../test/pages';

test('starts with four courts, refuses a blank name, and saves the names in order', async () => {
  const marcus = await as('marcus');
  const { id } = await createCompetition(marcus, { teams: 0 });
  await openPage(`/overlays/competitions/manage-competition-sublocations/${id}`, { user: 'marcus' });

  await fireEvent.press(await screen.findByText('Add court'));
  await fireEvent.changeText(screen.getByLabelText('Court 5'), '  ');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  await fireEvent.changeText(screen.getByLabelText('Court 5'), 'Center');
  await fireEvent.press(screen.getByText('Save'));

  await waitFor(() => expect(screen.queryByText('Save')).toBeNull());
  const { theme } = await loadCompetition(marcus, id);
  expect(theme.sublocation_labels).toEqual(['Court 1', 'Court 2', 'Court 3', 'Court 4', 'Center']);
});
