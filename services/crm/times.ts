import { isoTime, startOfDay } from './days';

/** When sample records happened, counted back from now, so that they never grow old. */
export const minutesAgo = (minutes: number): string => isoTime(Date.now() - minutes * 60_000);

/** The day in Bangladesh: 2026-03-01. */
export const dayText = (time: number): string => isoTime(startOfDay(time) + 12 * 3_600_000).slice(0, 10);
export const dayFromNow = (days: number): string => dayText(Date.now() + days * 86_400_000);
export const today = (): string => dayFromNow(0);
