import type { Store } from '../../core/store';
import { decimalText } from '../amounts';
import { courierOf } from '../orders/couriers';
import { invoiceNo } from '../orders/orderRecord';
import { orders } from '../orders/orders';
import { shipments } from '../orders/shipments';

/** Background colour and 64×64 drawing of a product, by the first letters of its SKU. */
const DRAWINGS: Record<string, [ground: string, drawing: string]> = {
  hny: ['#fff3bf', jar('#f59f00')],
  ghe: ['#fff9db', jar('#fcc419')],
  gur: ['#f4e3d7', jar('#8d5524')],
  nut: ['#f8e8d4', jar('#b08968')],
  oil: ['#ebfbee', '<path d="M28 8h8v10l6 9v29H22V27l6-9z" fill="#74b816"/>'],
  dat: [
    '#f8e1e1',
    '<ellipse cx="24" cy="34" rx="9" ry="15" fill="#7f2d2d"/><ellipse cx="41" cy="32" rx="9" ry="15" fill="#a63d40"/>',
  ],
  sed: [
    '#e9ecef',
    '<circle cx="22" cy="38" r="9" fill="#495057"/><circle cx="42" cy="38" r="9" fill="#868e96"/><circle cx="32" cy="23" r="9" fill="#343a40"/>',
  ],
  spc: ['#ffe8cc', '<path d="M10 46c4-22 40-22 44 0z" fill="#e8590c"/>'],
  tea: ['#e6fcf5', '<path d="M32 54C10 44 14 18 32 10c18 8 22 34 0 44z" fill="#2b8a3e"/>'],
  tsh: ['#e7f5ff', '<path d="M22 12l-14 9 6 10 6-3v26h24V28l6 3 6-10-14-9c-4 7-16 7-20 0z" fill="#fab005"/>'],
};
const PARCEL: [string, string] = [
  '#f1f3f5',
  '<path d="M12 22l20-10 20 10v22L32 54 12 44z" fill="#ced4da"/><path d="M12 22l20 10 20-10M32 32v22" stroke="#868e96" stroke-width="3" fill="none"/>',
];

function jar(color: string): string {
  return `<rect x="20" y="10" width="24" height="7" rx="2" fill="#868e96"/><rect x="16" y="19" width="32" height="36" rx="7" fill="${color}"/><rect x="22" y="32" width="20" height="13" rx="2" fill="#fff"/>`;
}

/** An SVG picture of a sample product, which has no photo. */
export function productPicture(file: string): Response {
  const [ground, drawing] = DRAWINGS[file.slice(0, 3)] ?? PARCEL;
  return svg(64, 64, `<rect width="64" height="64" fill="${ground}"/>${drawing}`);
}

const BACKGROUND_COLORS = ['#74b816', '#1098ad', '#f76707', '#ae3ec9'];

export function personPicture(file: string): Response {
  const ground =
    BACKGROUND_COLORS[Number.parseInt(file, 10) % BACKGROUND_COLORS.length] ?? BACKGROUND_COLORS[0];
  return svg(
    64,
    64,
    `<rect width="64" height="64" fill="${ground}"/><circle cx="32" cy="25" r="11" fill="#fff"/><path d="M10 64c2-34 42-34 44 0z" fill="#fff"/>`,
  );
}

/** The shipping label of a parcel. */
export function parcelLabel(company: Store, awb: string): Response {
  const shipment = company.get(shipments).byAwb(awb);
  const order = shipment && company.get(orders).find(shipment.order_id);
  if (!shipment || !order) return new Response('There is no such parcel.', { status: 404 });
  const { name, phone, address, place } = order.receiver;
  const lines: [text: string, size: number][] = [
    [courierOf(company, shipment.courier_id).display_name, 16],
    [shipment.awb_no, 34],
    [name, 20],
    [phone, 20],
    [address, 15],
    [[place.union, place.thana, place.district].filter(Boolean).join(', '), 15],
    [`${invoiceNo(order)}   COD ${decimalText(shipment.cod_amount)}`, 20],
  ];
  let y = 14;
  const drawn = lines.map(([text, size]) => {
    y += size * 1.6;
    return `<text x="20" y="${y}" font-size="${size}">${escapeXml(text)}</text>`;
  });
  return svg(
    400,
    300,
    `<rect width="400" height="300" fill="#fff" stroke="#000" stroke-width="4"/>${drawn.join('')}`,
  );
}

const escapeXml = (text: string) => text.replace(/[<>&]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const svg = (width: number, height: number, content: string) =>
  new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}" font-family="sans-serif">${content}</svg>`,
    { headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' } },
  );
