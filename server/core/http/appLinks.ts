import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';
import { root, settings } from '../settings.ts';

const readJson = (file: string) => JSON.parse(readFileSync(join(root, file), 'utf8'));
const { extra } = readJson('app.json').expo;
/** Kept in the app's configuration, which registers the same paths with Android. */
const prefixes: string[] = extra.sharedLinkPrefixes;

/** The routes of shared links. The app parses the URL and opens the target. */
export const SHARED_LINKS = prefixes.map((prefix) => `${prefix}:name`);

/** The two files by which iOS and Android verify that the installed app may open this site's shared links. */
export function serveAppLinks(app: FastifyInstance): void {
  app.get('/.well-known/apple-app-site-association', (_request, reply) => {
    if (!settings.appleTeamId) return reply.code(404).send({ error_code: 'not_found' });
    const appIDs = [`${settings.appleTeamId}.${settings.appId}`];
    const components = prefixes.map((prefix) => ({ '/': `${prefix}*` }));
    return reply.send({ applinks: { details: [{ appIDs, components }] } });
  });
  app.get('/.well-known/assetlinks.json', (_request, reply) => {
    if (!settings.androidFingerprints.length) return reply.code(404).send({ error_code: 'not_found' });
    const target = {
      namespace: 'android_app',
      package_name: settings.appId,
      sha256_cert_fingerprints: settings.androidFingerprints,
    };
    return reply.send([{ relation: ['delegate_permission/common.handle_all_urls'], target }]);
  });
}
