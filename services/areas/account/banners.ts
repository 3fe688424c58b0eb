import { notFound } from '../../core/refusal';
import { table } from '../../core/store';
import { account } from '../../services';

/** Pictures on top of the hub's home page. */

interface Banner {
  id: number;
  title: string;
  text: string;
  /** Colours of the sky, the two hills and the sun. */
  colors: [string, string, string, string];
  /** Path on the platform's own origin. */
  link?: string;
}

export const banners = table((): Banner[] => [
  {
    id: 1,
    title: 'Winter sale kit',
    text: 'Order forms and parcel labels, ready to use.',
    colors: ['#0e3b4b', '#1b5666', '#27737a', '#eabd6e'],
    link: '/account/shop',
  },
  {
    id: 2,
    title: 'Books closed in a day',
    text: 'The ERP now writes the month’s entries for you.',
    colors: ['#22305c', '#324580', '#465da3', '#f0d9a0'],
  },
  {
    id: 3,
    title: 'Your parcel, live',
    text: 'Customers follow every step in Brimvale Consumer.',
    colors: ['#3d2250', '#5a3672', '#7a4f94', '#f2b8a0'],
  },
]);

/** Same size as an uploaded banner, with the text in the middle, where no screen width crops it. */
const draw = ({
  title,
  text,
  colors: [sky, far, near, sun],
}: Banner) => `<svg xmlns="http://www.w3.org/2000/svg" width="1180" height="240" viewBox="0 0 1180 240">
  <rect width="1180" height="240" fill="${sky}"/>
  <circle cx="810" cy="176" r="40" fill="${sun}"/>
  <path d="M900 192C1010 140 1040 40 1180 30V240H900z" fill="${far}"/>
  <path d="M330 240C460 230 520 136 640 136S860 216 1180 224V240z" fill="${near}"/>
  <g text-anchor="middle" font-family="system-ui, sans-serif">
    <text x="590" y="78" font-size="32" font-weight="700" fill="#fff">${title}</text>
    <text x="590" y="112" font-size="22" fill="#d9e8ec">${text}</text>
  </g>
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
