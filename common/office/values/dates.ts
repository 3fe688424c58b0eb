import i18next from 'i18next';

/** A time of the service, or a date alone. */
type Time = string | null | undefined;

/** A date alone means that day here, not midnight in Greenwich. */
const toDate = (time: string) => new Date(/^\d{4}-\d\d-\d\d$/.test(time) ? `${time}T00:00` : time);

const shownWith =
  (format: Intl.DateTimeFormat) =>
  (time: Time): string => {
    if (!time) return '—';
    const date = toDate(time);
    return Number.isNaN(date.getTime()) ? time : format.format(date);
  };

const DAY = { year: 'numeric', month: 'numeric', day: 'numeric' } as const;
const bengaliDay = new Intl.DateTimeFormat('bn-BD', DAY);
const britishDay = new Intl.DateTimeFormat('en-GB');

/** These are in Bengali whatever the language of the screen. */
export const formatBnDate = shownWith(bengaliDay);
export const formatBnDateTime = shownWith(
  new Intl.DateTimeFormat('bn-BD', { ...DAY, hour: 'numeric', minute: '2-digit' }),
);
/** ১ মার্চ, ২০২৫ এ ৯:৩০ AM: for what happened when, such as logins and notices. */
export const formatBnMoment = shownWith(
  new Intl.DateTimeFormat('bn-BD', { dateStyle: 'medium', timeStyle: 'short' }),
);
/** These two are in the way of the browser's own language. */
export const formatContactDate = shownWith(new Intl.DateTimeFormat(undefined, DAY));
export const formatMoment = shownWith(
  new Intl.DateTimeFormat(undefined, { ...DAY, hour: 'numeric', minute: '2-digit' }),
);

const PROFILE_DAY = { day: 'numeric', month: 'short', year: 'numeric' } as const;
const inProfile = {
  bengali: shownWith(new Intl.DateTimeFormat('bn-BD', PROFILE_DAY)),
  english: shownWith(new Intl.DateTimeFormat('en-GB', PROFILE_DAY)),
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

/** The local day as the service wants it: 2025-03-01. */
export function formatLocalDate(date = new Date()): string {
  const twoDigits = (part: number) => String(part).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** Today in Greenwich, by which exports are named and the service's days run. */
export const todayIso = () => new Date().toISOString().slice(0, 10);
