import { model, nullable, number, plain, text } from '../base';

/** What other people see of a person. */
export class Player extends model({
  userId: number('user_id'),
  name: text('name'),
  imageUrl: nullable(text('image_url')),
  sports: plain<{ sportId: number }[]>('sports', []),
}) {}
