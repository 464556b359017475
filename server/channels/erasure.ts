import { MENTION, writeMention } from '../../contract/index.ts';
import { sql } from '../core/data/db.ts';
import { languageOf } from '../core/data/users.ts';
import { accountErased, FORMER_PLAYER } from '../users/index.ts';
import { messages } from './stored.ts';

/** Others have mentioned them by name. */
accountErased.on((user) => {
  const name = FORMER_PLAYER[languageOf(user)];
  const found = sql(`SELECT id FROM channel_messages WHERE instr(doc, '](' || ? || ')')`).all(
    String(user.id),
  );
  for (const { id, content } of messages.all(found.map((row) => row.id as string)))
    messages.patch(id, {
      content:
        content &&
        content.replace(MENTION, (mention, _token, _at, _name, userId: string) =>
          Number(userId) === user.id ? writeMention({ id: userId, name }) : mention,
        ),
    });
});
