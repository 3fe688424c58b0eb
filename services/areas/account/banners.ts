import { notFound } from '../../core/refusal';
import { table } from '../../core/store';
import { account } from '../../services';

/** Pictures on top of the hub's home page. */

interface Banner {
  id: number;
  title: string;
  lines: [string, string];
  /** Colours of the sky, the two hills and the sun. */
  colors: [string, string, string, string];
  /** Path on the platform's own origin. */
  link?: string;
}

export const banners = table((): Banner[] => [
  {
    id: 1,
    title: 'Winter sale kit',
    lines: ['Order forms and parcel labels,', 'ready to use.'],
    colors: ['#0e3b4b', '#1b5666', '#27737a', '#eabd6e'],
    link: '/account/shop',
  },
  {
    id: 2,
    title: 'Books closed in a day',
    lines: ['The ERP now writes the month’s', 'entries for you.'],
    colors: ['#22305c', '#324580', '#465da3', '#f0d9a0'],
  },
  {
    id: 3,
    title: 'Your parcel, live',
    lines: ['Customers follow every step', 'in Brimvale Consumer.'],
    colors: ['#3d2250', '#5a3672', '#7a4f94', '#f2b8a0'],
  },
]);

/** Drawn without a size of its own, so that it fits whatever strip the page gives it. */
const draw = ({
  title,
  lines,
  colors: [sky, far, near, sun],
}: Banner) => `<svg xmlns="http://www.w3.org/2000/svg">
  <style>
    text { font: 14px system-ui, sans-serif; fill: #d9e8ec }
    .title { font-size: 20px; font-weight: 700; fill: #fff }
    circle { r: 20px }
    @media (min-width: 700px) { circle { r: 42px } text { font-size: 16px } .title { font-size: 28px } g { transform: translate(48px, 44px) } }
  </style>
  <rect width="100%" height="100%" fill="${sky}"/>
  <circle cx="80%" cy="42%" fill="${sun}"/>
  <svg width="100%" height="100%" viewBox="0 0 1180 240" preserveAspectRatio="none">
    <path d="M900 192C1010 140 1040 40 1180 30V240H900z" fill="${far}"/>
    <path d="M330 240C460 230 520 126 640 126S860 216 1180 224V240z" fill="${near}"/>
  </svg>
  <g><text x="16" y="50" class="title">${title}</text><text x="16" y="74">${lines[0]}</text><text x="16" y="95">${lines[1]}</text></g>
</svg>`;

export default [
  account.get('/banners/', {}, ({ store, request }) => ({
    items: store.get(banners).map(({ id, link }) => ({
      id,
      image_url: `/api/banners/${id}/picture`,
      ...(link && { link_url: new URL(link, request.url).href }),
    })),
    settings: { autoplay: true, interval_seconds: 6 },
  })),

  account.open.get('/banners/:id/picture', {}, ({ store, id }) => {
    const banner = store.get(banners).find((one) => one.id === id);
    if (!banner) throw notFound('Banner');
    return new Response(draw(banner), { headers: { 'Content-Type': 'image/svg+xml' } });
  }),
];
