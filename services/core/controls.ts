import { z } from 'zod';
import { accountLogins } from './accountLogins';
import { defineService } from './endpoints';
import { faultFields, faults } from './faults';
import { liveSockets } from './live';
import { logins } from './logins';
import { outbox } from './outbox';

/** Controls for tests and manual testing. The apps don't use them. */
const controls = defineService(
  { name: 'controls', bases: ['/_control'], describe: ({ message }) => ({ detail: message }) },
  () => ({}),
);

export default [
  controls.post('/faults', { body: faultFields }, ({ store, body }) => store.get(faults).add(body)),
  controls.delete('/faults', {}, ({ store }) => store.get(faults).clear()),
  controls.get('/outbox', {}, ({ store }) => store.get(outbox).sent),
  controls.post('/expire-access-tokens', {}, ({ store }) => store.get(logins).expireAccessTokens()),
  controls.post(
    '/access-token-lifetime',
    { body: { seconds: z.number().int().positive() } },
    ({ store, body }) => {
      store.get(logins).lifetime = body.seconds;
    },
  ),
  controls.post('/end-all-logins', {}, ({ store }) => {
    store.get(logins).end(() => true);
    store.get(accountLogins).end(() => true);
  }),
  controls.post('/cut-channels', {}, ({ store }) => store.get(liveSockets).cut()),
];
