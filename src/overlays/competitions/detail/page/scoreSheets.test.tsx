import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CompetitionPrivacy } from 'contract';
import { links } from '~/platform/links';
import { createCompetition } from '../../../../../test/api/competitions';
import { network } from '../../../../../test/network';
import { as, openPage } from '../../../../../test/pages';

test('the score sheets of a private competition name its teams only with the access token in their link', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue(undefined as never);
  const fields = { privacy: CompetitionPrivacy.Private };
  const { uri } = await createCompetition(await as('marcus'), { state: 'started', teams: 2, fields });
  await openPage(uri, { user: 'marcus' });
  await screen.findByText('Test cup');
  await fireEvent.press(screen.getByRole('button', { name: 'Competition menu' }));
  await fireEvent.press(await screen.findByText('Download score sheets'));
  await waitFor(() => expect(open).toHaveBeenCalled());

  const [link] = open.mock.calls[0]!;
  const responses = await Promise.all([link, link.replace(/&at=.*/, '')].map((url) => network.fetch(url)));
  const sheets = await Promise.all(responses.map((response) => response.text()));
  expect(sheets.map((sheet) => sheet.includes('Team 1'))).toEqual([true, false]);
});
