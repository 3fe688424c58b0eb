import { z } from 'zod';
import { day, int } from '../core/fields';

/** Fields that most ERP endpoints have. */

/** `inCompany` is for queries, `forCompany` for bodies. */
export const inCompany = { company_id: int };
export const id = z.number().int();
export const forCompany = { company_id: id };

export const range = { date_from: day.optional(), date_to: day.optional() };
export const nonEmptyText = z.string().trim().min(1);

export const isDefined = <Value>(value: Value | null | undefined): value is Value =>
  value !== null && value !== undefined;
