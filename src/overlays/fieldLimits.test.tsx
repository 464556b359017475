/*
 * Opens two forms by their routes and compares the maxLength of a field with the limit in the
 * contract; the second form shows its name field after Continue.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { MAX_LENGTH } from 'contract';
import { openPage } from '../../test/pages';

test('fields accept no more than the server keeps', async () => {
  await openPage('/overlays/coaches/manage-coach-profile');
  expect((await screen.findByLabelText('Experience')).props.maxLength).toBe(MAX_LENGTH.text);
  await openPage('/overlays/competitions/create-competition');
  await fireEvent.press(await screen.findByText('Continue'));
  expect((await screen.findByLabelText('Name')).props.maxLength).toBe(MAX_LENGTH.name);
});
