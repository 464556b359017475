/*
 * Starts a server on a port that the system picks and reads both association files over HTTP, once
 * without app settings and once with them.
 */
import { network } from '../../../test/network.ts';
import { createServer } from '../../server.ts';

async function associationFiles(settings: { appleTeamId: string; androidFingerprints: string[] }) {
  const server = await createServer({ port: 0, ...settings });
  const read = async (name: string) => {
    const response = await network.fetch(`${server.url}/.well-known/${name}`);
    // A failed request yields its status number in place of a body, so one array can show both
    // refusals as [404, 404].
    return response.ok ? response.json() : response.status;
  };
  const files = [await read('apple-app-site-association'), await read('assetlinks.json')];
  await server.close();
  return files;
}

test('the association files name the signed apps, and are absent until those are configured', async () => {
  expect(await associationFiles({ appleTeamId: '', androidFingerprints: [] })).toEqual([404, 404]);

  const [apple, android] = await associationFiles({
    appleTeamId: 'TEAM123456',
    androidFingerprints: ['AB:CD'],
  });
  // The id joins team and app with a dot; `arrayContaining` tolerates further link prefixes.
  expect(apple.applinks.details).toEqual([
    { appIDs: ['TEAM123456.com.example.zumaro'], components: expect.arrayContaining([{ '/': '/m/*' }]) },
  ]);
  expect(android).toMatchObject([
    { target: { package_name: 'com.example.zumaro', sha256_cert_fingerprints: ['AB:CD'] } },
  ]);
});
