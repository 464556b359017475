import { createTransport } from 'nodemailer';
import type { Outcome } from './pushProtocol.ts';

export interface Mail {
  to: string;
  title: string;
  body: string;
  replyTo?: string;
}

/** The server waits this long for a mail that is being sent when it closes. */
const TIMEOUT = 30_000;

/** `url` names the mail server: "smtps://user:password@smtp.example.com". */
export function mailer(url: string, from: string) {
  const timeouts = { connectionTimeout: TIMEOUT, greetingTimeout: TIMEOUT, socketTimeout: TIMEOUT };
  const transport = createTransport({ url, ...timeouts }, { from });
  const domain = /@([^\s>]+)/.exec(from)![1];
  return {
    close: () => transport.close(),
    /** `id` is the same at every attempt, so that a mail program shows a mail that arrives twice only once. */
    async send({ to, title, body, replyTo }: Mail, id: string): Promise<Outcome> {
      try {
        await transport.sendMail({
          to,
          replyTo,
          subject: title,
          text: body,
          messageId: `<${id}@${domain}>`,
        });
        return { kind: 'sent', reason: '' };
      } catch (error) {
        // Its message repeats the address.
        const { code, responseCode = 0 } = error as { code?: string; responseCode?: number };
        // The operator can correct a wrong password, but nobody an address or text that is refused.
        const isRefused = responseCode >= 500 && code !== 'EAUTH';
        return { kind: isRefused ? 'refused' : 'failed', reason: `${code} ${responseCode || ''}`.trim() };
      }
    },
  };
}
