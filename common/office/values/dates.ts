import i18next from 'i18next';
import { BUSINESS_ZONE, isDay } from '../../values/days';

/** A time of the service, or a date alone. */
type Time = string | null | undefined;

/** A date alone means that day, not midnight UTC. */
const toDate = (time: string) => new Date(isDay(time) ? `${time}T00:00+06:00` : time);

/** Days and hours of the business, also for those who look from abroad. */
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
/** For what a single page writes in a way of its own, such as the hour alone. */
export const formatterOf = (language?: string, options: Intl.DateTimeFormatOptions = MOMENT) =>
  shownWith(inBusinessTime(language, options));

const bengaliDay = inBusinessTime('bn-BD', DAY);
const britishDay = inBusinessTime('en-GB');

/** These are in Bengali whatever the language of the screen. */
export const formatBnDate = shownWith(bengaliDay);
export const formatBnDateTime = formatterOf('bn-BD');
/** ১ মার্চ, ২০২৫ এ ৯:৩০ AM: for what happened when, such as logins and notices. */
export const formatBnMoment = shownWith(inBusinessTime('bn-BD', { dateStyle: 'medium', timeStyle: 'short' }));
/** These two follow the browser's language. */
export const formatContactDate = shownWith(inBusinessTime(undefined, DAY));
export const formatMoment = formatterOf();

const PROFILE_DAY = { day: 'numeric', month: 'short', year: 'numeric' } as const;
const inProfile = {
  bengali: shownWith(inBusinessTime('bn-BD', PROFILE_DAY)),
  english: shownWith(inBusinessTime('en-GB', PROFILE_DAY)),
};
/** 5 Jan 2025, or the same in Bengali; null when there is none. */
export const formatProfileDate = (date: Time, language: string): string | null =>
  date ? inProfile[language === 'bn' ? 'bengali' : 'english'](date) : null;

/** The day in the screen's language; null when there is none to show. */
export function formatOrderDate(time: Time): string | null {
  const date = toDate(time ?? '');
  if (Number.isNaN(date.getTime())) return null;
  return (i18next.language.startsWith('bn') ? bengaliDay : britishDay).format(date);
}
