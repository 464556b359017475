import { createPrivateKey } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { settings } from '../settings.ts';
import { StartupError } from '../StartupError.ts';
import { applePushes, SANDBOX } from './apple.ts';
import { firebasePushes } from './firebase.ts';
import { mailer } from './mail.ts';

export interface Services {
  mail?: ReturnType<typeof mailer>;
  firebase?: ReturnType<typeof firebasePushes>;
  apple?: ReturnType<typeof applePushes>;
}

/** The services that are set up. An incomplete setting or a wrong key ends the start. */
export function configuredServices(): Services {
  return { mail: mailService(), firebase: firebaseService(), apple: appleService() };
}

function mailService(): Services['mail'] {
  const { feedbackTo, mailFrom, publicUrl, smtpUrl } = settings;
  if (!smtpUrl && !mailFrom && !feedbackTo) return undefined;
  if (!URL.canParse(smtpUrl) || !/^smtps?:/.test(smtpUrl))
    throw new StartupError(
      'To send emails, set SMTP_URL to the mail server, such as smtps://user:password@smtp.example.com.',
    );
  if (!/@[^\s>]/.test(mailFrom) || !publicUrl)
    throw new StartupError(
      'With SMTP_URL, set MAIL_FROM to the sender, and PUBLIC_URL to the site that the emails link to.',
    );
  return mailer(smtpUrl, mailFrom);
}

function firebaseService(): Services['firebase'] {
  const file = settings.firebaseKey;
  if (!file) return undefined;
  return readKey('FIREBASE_KEY', file, 'the key file of a Firebase service account', (text) => {
    const { client_email, private_key, project_id, token_uri } = JSON.parse(text) as Record<string, string>;
    if (!client_email || !private_key || !project_id || !token_uri) throw new Error('a field is missing');
    const key = createPrivateKey(private_key);
    return firebasePushes({ project: project_id, email: client_email, key, tokenUrl: token_uri });
  });
}

function appleService(): Services['apple'] {
  const {
    appId,
    applePushKey: file,
    applePushKeyId: keyId,
    applePushSandbox,
    appleTeamId: teamId,
  } = settings;
  if (!file && !keyId) return undefined;
  if (!file || !keyId || !teamId)
    throw new StartupError('For pushes to iPhones, set APPLE_PUSH_KEY, APPLE_PUSH_KEY_ID and APPLE_TEAM_ID.');
  return readKey('APPLE_PUSH_KEY', file, 'the .p8 file of a key for Apple push notifications', (text) =>
    applePushes(
      { key: createPrivateKey(text), keyId, teamId },
      appId,
      applePushSandbox ? SANDBOX : undefined,
    ),
  );
}

function readKey<T>(variable: string, file: string, what: string, read: (text: string) => T): T {
  try {
    return read(readFileSync(file, 'utf8'));
  } catch (error) {
    // The message of a parser can repeat a part of the key.
    const { code } = error as NodeJS.ErrnoException;
    throw new StartupError(`${file} can't be read${code ? ` (${code})` : ''}. Set ${variable} to ${what}.`);
  }
}

/** What the server doesn't send, for the log at start. */
export function notSent(): string[] {
  const { applePushKey, firebaseKey, smtpUrl } = settings;
  return [
    smtpUrl ? '' : 'emails (SMTP_URL)',
    firebaseKey ? '' : 'pushes to Android phones (FIREBASE_KEY)',
    applePushKey ? '' : 'pushes to iPhones (APPLE_PUSH_KEY)',
  ].filter(Boolean);
}
