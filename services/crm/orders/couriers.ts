import { randomUUID } from 'node:crypto';
import { Refusal } from '../../core/refusal';
import { type Store, sampleTable } from '../../core/store';
import { byId } from '../byId';

/** Simulated behaviour of the courier's service. The sample couriers cover every outcome of a booking. */
type Temper = 'steady' | 'needs_retry' | 'refuses' | 'silent';

interface Adapter {
  adapter_code: string;
  display_name: string;
  mock: boolean;
  prefix: string;
  temper: Temper;
  credential_fields: { key: string; label: string; required: boolean; secret: boolean }[];
}

export interface Courier {
  id: number;
  adapter_code: string;
  display_name: string;
  active: boolean;
  is_preferred: boolean;
  webhook_hmac_secret: string;
  /** Prefix of the courier's tracking numbers. */
  prefix: string;
  temper: Temper;
}

const KEYS = [
  { key: 'api_key', label: 'API key', required: true, secret: false },
  { key: 'secret_key', label: 'Secret key', required: true, secret: true },
];

export const ADAPTERS: readonly Adapter[] = [
  adapter('shonar_fleet', 'Shonar Fleet', 'SF', 'steady'),
  adapter('padma_transit', 'Padma Transit', 'PT', 'needs_retry', [
    ...KEYS,
    { key: 'store_id', label: 'Store id', required: false, secret: false },
  ]),
  adapter('jamuna_parcel', 'Jamuna Parcel', 'JP', 'refuses'),
  adapter('haor_express', 'Haor Express', 'HX', 'silent'),
  adapter('steadfast', 'Steadfast', 'ST', 'steady'),
  { ...adapter('mock_courier', 'Trial courier', 'TR', 'steady', []), mock: true },
];

function adapter(
  adapter_code: string,
  display_name: string,
  prefix: string,
  temper: Temper,
  credential_fields = KEYS,
): Adapter {
  return { adapter_code, display_name, mock: false, prefix, temper, credential_fields };
}

/** Connected couriers. The second company has none yet. */
export const couriers = sampleTable((): Courier[] =>
  ADAPTERS.slice(0, 4).map((known, index) => ({
    ...connection(index + 1, known),
    is_preferred: index === 0,
  })),
);

function connection(id: number, { adapter_code, display_name, prefix, temper }: Adapter): Courier {
  const webhook_hmac_secret = randomUUID().replaceAll('-', '');
  return {
    id,
    adapter_code,
    display_name,
    active: true,
    is_preferred: false,
    webhook_hmac_secret,
    prefix,
    temper,
  };
}

export const courierOf = (company: Store, id: number): Courier => byId(company.get(couriers), id, 'Courier');

export function courierJson(
  { webhook_hmac_secret: _, prefix: __, temper: ___, ...courier }: Courier,
  request: Request,
) {
  return {
    ...courier,
    webhook_url: new URL(`/merchant/api/v1/couriers/webhook/${courier.id}/`, request.url).href,
  };
}

export function checkCredentials(adapterCode: string, credentials: Record<string, string>): Adapter {
  const known = ADAPTERS.find(({ adapter_code }) => adapter_code === adapterCode);
  if (!known) throw new Refusal(400, `There is no courier adapter ${adapterCode}.`, 'unknown_adapter');
  const missing = known.credential_fields.find(({ key, required }) => required && !credentials[key]?.trim());
  if (missing) throw new Refusal(400, `${missing.label} is missing.`, 'missing_field');
  const unknownKey = Object.keys(credentials).find(
    (key) => !known.credential_fields.some((field) => field.key === key),
  );
  if (unknownKey) throw new Refusal(400, `${known.display_name} knows no credential ${unknownKey}.`);
  return known;
}

export function connectCourier(
  company: Store,
  fields: { adapter_code: string; display_name: string; is_preferred: boolean },
  credentials: Record<string, string>,
): Courier {
  const known = checkCredentials(fields.adapter_code, credentials);
  const all = company.get(couriers);
  const courier = { ...connection(company.next('courier', all.at(-1)?.id), known), ...fields };
  all.push(courier);
  if (courier.is_preferred) setPreferredCourier(company, courier);
  return courier;
}

export function setPreferredCourier(company: Store, courier: Courier): void {
  for (const one of company.get(couriers)) one.is_preferred = one === courier;
}
