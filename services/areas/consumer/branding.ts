import { readFileSync } from 'node:fs';
import { notFound } from '../../core/refusal';
import { consumer } from '../../services';

/** The platform's own pictures. No logo is uploaded, so the portal shows its built-in one. */
export default [
  consumer.open.get('/api/v1/branding/', {}, () => ({ logo_url: null, favicon_url: null })),

  /** Preview image for links to the portal on other sites. */
  consumer.open.get('/api/v1/branding/file/:name', {}, ({ params }) => {
    if (params.name !== 'share_card') throw notFound('File');
    const mark = readFileSync(new URL('../../../brand/mark.svg', import.meta.url), 'utf8');
    const card = `<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="630"><rect width="1200" height="630" fill="#0d1322"/>${mark.replace('<svg', '<svg x="456" y="171" width="288" height="288"')}</svg>`;
    return new Response(card, {
      headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' },
    });
  }),
];
