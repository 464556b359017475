/*
 * Rows for payment methods, the payment manager and an uploaded receipt, as marcus. The last two
 * share one meet, found by sharedCosts.
 */
import type { ApiUser } from '../api/user';
import { meetNamed } from './find';
import type { Row } from './Row';

const sharedCosts = async (api: ApiUser): Promise<number> =>
  (await meetNamed(api, 'Late doubles, indoors')).id;

export default [
  { route: '/overlays/payment/methods/list', user: 'marcus', text: 'First Pacific' },
  { route: '/overlays/payment/methods/add', user: 'marcus', text: 'Account number' },
  {
    route: '/overlays/payments/manager/:context/:contextId',
    user: 'marcus',
    find: async (api) => `/overlays/payments/manager/meet/${await sharedCosts(api)}`,
    text: /^Confirmed · /,
  },
  {
    route: '/overlays/payment/methods/see-receipt',
    user: 'marcus',
    async find(api) {
      const id = await sharedCosts(api);
      return {
        over: `/overlays/meet-detail/${id}`,
        uri: '/overlays/payment/methods/see-receipt',
        data: { id },
      };
    },
    // Transactions are loaded first, and the meet is read from the store afterwards. At least one
    // transaction must exist, as the first is used. Its referenceId picks the participant, who is
    // undefined if nobody in the meet has that id.
    models: ({ services, states }, { id }) =>
      services.meets.meet.loadPaymentTransactions(id).then(({ models }) => {
        const meet = states.meets.getByMeetId(id)!;
        const transaction = models![0]!;
        return {
          meet,
          transaction,
          participant: meet.participants.find((each) => each.id === transaction.referenceId),
        };
      }),
    text: /^Uploaded by /,
  },
] satisfies Row[];
