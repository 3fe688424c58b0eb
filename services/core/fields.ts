import { z } from 'zod';
import { isDay } from '../../common/values/days';

/** Parsers for query parameters, which arrive as strings. Invalid ones are refused. */
export const int = z
  .string()
  .regex(/^-?\d+$/, 'must be a whole number')
  .transform(Number);
export const flag = z.literal('1').transform(() => true);
/** `<name>=0` turns off something that is on by default. */
export const offFlag = z.literal('0').transform(() => false);
export const trueFalse = z.enum(['true', 'false']).transform((value) => value === 'true');
export const text = z.string().min(1);
export const ids = z
  .string()
  .regex(/^\d+(,\d+)*$/, 'must be ids joined with commas')
  .transform((list) => list.split(',').map(Number));
export const textList = z.string().transform((list) => list.split(',').filter(Boolean));

/** Money and quantities are sent as decimal strings. */
export const decimal = z.string().regex(/^-?\d+(\.\d+)?$/, 'must be a decimal text');
export const day = z.string().refine(isDay, 'must be YYYY-MM-DD');
export const month = z.string().regex(/^\d{4}-(0[1-9]|1[0-2])$/, 'must be YYYY-MM');
