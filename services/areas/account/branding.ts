import { readFileSync } from 'node:fs';
import { notFound } from '../../core/refusal';
import { account } from '../../services';

/** The platform's pictures, which the hub shows in its header, its page icon and its web-app manifest. */
export default [
  account.open.get('/branding/file/:name', {}, ({ params }) => {
    if (params.name !== 'logo' && params.name !== 'favicon') throw notFound('File');
    const picture = new Uint8Array(readFileSync(new URL('../../../public/brand/logo.png', import.meta.url)));
    return new Response(picture, {
      headers: { 'Content-Type': 'image/png', 'Cache-Control': 'max-age=3600' },
    });
  }),
];
