import i18next from 'i18next';
import { BUSINESS_ZONE, isDay } from '../../values/days';

/** A timestamp from the service, or a date. */
type Time = string | null | undefined;

/** A date means that day in Bangladesh, not midnight UTC. */
const toDate = (time: string) => new Date(isDay(time) ? `${time}T00:00+06:00` : time);

/** In the business's time zone, also for users abroad. */
const inBusinessTime = (language: string | undefined, options: Intl.DateTimeFormatOptions = {}) =>
  new Intl.DateTimeFormat(language, { ...options, timeZone: BUSINESS_ZONE });

const shownWith =
  (format: Intl.DateTimeFormat) =>
  (time: Time): string => {
    if (!time) return '—';
    const date = toDate(time);
    return Number.isNaN(date.getTime()) ? time : format.format(date);
  };

const DAY = { year: 'numeric', month: 'numeric', day: 'numeric' } as const;
const MOMENT = { ...DAY, hour: 'numeric', minute: '2-digit' } as const;
/** For formats that only one page uses, such as the hour alone. */
export const formatterOf = (language?: string, options: Intl.DateTimeFormatOptions = MOMENT) =>
  shownWith(inBusinessTime(language, options));

const bengaliDay = inBusinessTime('bn-BD', DAY);
const britishDay = inBusinessTime('en-GB');

/** These are always in Bengali. */
export const formatBnDate = shownWith(bengaliDay);
export const formatBnDateTime = formatterOf('bn-BD');
/** ১ মার্চ, ২০২৫ এ ৯:৩০ AM: for times of events, such as logins and notices. */
export const formatBnMoment = shownWith(inBusinessTime('bn-BD', { dateStyle: 'medium', timeStyle: 'short' }));
/** These two follow the browser's language. */
export const formatContactDate = shownWith(inBusinessTime(undefined, DAY));
export const formatMoment = formatterOf();

const PROFILE_DAY = { day: 'numeric', month: 'short', year: 'numeric' } as const;
const inProfile = {
  bengali: shownWith(inBusinessTime('bn-BD', PROFILE_DAY)),
  english: shownWith(inBusinessTime('en-GB', PROFILE_DAY)),
};
/** 5 Jan 2025, or the same in Bengali; null without a date. */
export const formatProfileDate = (date: Time, language: string): string | null =>
  date ? inProfile[language === 'bn' ? 'bengali' : 'english'](date) : null;

/** The date in the page's language; null if it is missing or invalid. */
export function formatOrderDate(time: Time): string | null {
  const date = toDate(time ?? '');
  if (Number.isNaN(date.getTime())) return null;
  return (i18next.language.startsWith('bn') ? bengaliDay : britishDay).format(date);
}
