import { DIST } from '../scripts/dist.mjs';
import { outbox } from './core/outbox';
import { SAMPLE_PASSWORD, samplePeople } from './people';
import { startPlatform } from './platform';

const port = Number(process.env.PORT ?? 4000);
const { store, origin, phoneOrigin } = await startPlatform({
  port,
  phonePort: port + 1,
  dist: DIST,
}).catch((error) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Something else uses port ${error.port}. To take others: PORT=${port + 10} npm start`);
  process.exit(1);
});

store.get(outbox).onSend = ({ channel, to, text }) => console.log(`[${channel} to ${to}] ${text}`);

const width = Math.max(...samplePeople.map(({ email }) => email.length));
console.log(`
  Brimvale          ${origin}
  CRM               ${origin}/crm/
  Consumer portal   ${origin}/customer/
  Phone preview     ${phoneOrigin}

  Sample people, password "${SAMPLE_PASSWORD}":
${samplePeople.map(({ email, note }) => `    ${email.padEnd(width)}  ${note}`).join('\n')}
    ${'01711000001'.padEnd(width)}  a consumer with orders on their way

  Mails and text messages appear here.
`);
