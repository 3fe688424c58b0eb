import { z } from 'zod';
import { decimal } from '../core/fields';
import { Refusal } from '../core/refusal';
import { isMobile, readPhone } from './phones';
import type { Area } from './sales/contacts';

/** Body fields that several endpoints take. */

export const id = z.number().int().positive();
export const ids = z.array(id).min(1);
/** A decimal text that is read as a number. */
export const amount = decimal.transform(Number);
export const nonEmptyText = z.string().trim().min(1);
/** A typed e-mail address. Invalid ones are rejected with a readable message. */
export const email = z
  .string()
  .trim()
  .transform((typed) => {
    if (z.email().safeParse(typed).success) return typed;
    throw new Refusal(400, 'Enter a valid email address.', 'invalid_email');
  });
/** A typed mobile number. */
export const mobile = z
  .string()
  .trim()
  .transform((typed) => {
    if (isMobile(readPhone(typed))) return typed;
    throw new Refusal(400, `“${typed}” is not a mobile number.`, 'invalid_phone');
  });
/** A typed id, or null if the input wasn't a number. */
export const typedId = z
  .number()
  .nullable()
  .transform((typed) => {
    if (Number.isInteger(typed) && Number(typed) > 0) return Number(typed);
    throw new Refusal(400, 'Enter a whole number.', 'invalid_number');
  });

/** One level of an address. Omitted levels keep their value, null clears it. */
const level = z.string().min(1).nullable().optional();
export const areaLevelFields = {
  division: level,
  district: level,
  city_corporation: level,
  thana: level,
  union: level,
};
export const shipAreaLevelFields = {
  ship_division: level,
  ship_district: level,
  ship_city_corporation: level,
  ship_thana: level,
  ship_union: level,
};

type Given<Fields extends z.ZodRawShape> = Partial<z.output<z.ZodObject<Fields>>>;

export function mergeArea(known: Area, given: Given<typeof areaLevelFields>): Area {
  const next = { ...known };
  for (const key of Object.keys(next) as (keyof Area)[]) {
    const value = given[key];
    if (value !== undefined) next[key] = value ?? '';
  }
  return next;
}

export const mergeShipArea = (known: Area, given: Given<typeof shipAreaLevelFields>): Area =>
  mergeArea(known, {
    division: given.ship_division,
    district: given.ship_district,
    city_corporation: given.ship_city_corporation,
    thana: given.ship_thana,
    union: given.ship_union,
  });

export function required(value: string | undefined, name: string): string {
  const text = value?.trim();
  if (!text) throw new Refusal(400, `${name} is required.`, 'missing_field');
  return text;
}
