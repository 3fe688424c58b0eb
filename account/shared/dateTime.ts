import i18n from 'i18next';

/** Plain `en` would put the month first. */
const PLACES: Record<string, string> = { en: 'en-GB', bn: 'bn-BD' };

/** Formats in the page's language; "—" if empty, and unchanged if it is no date. */
const formatterFor =
  (write: (date: Date, place: string | undefined) => string) =>
  (timestamp: string | number | null | undefined) => {
    if (!timestamp) return '—';
    const date = new Date(timestamp);
    return Number.isNaN(date.getTime()) ? String(timestamp) : write(date, PLACES[i18n.language]);
  };

export const dayText = formatterFor((date, place) => date.toLocaleDateString(place));
export const timeText = formatterFor((date, place) => date.toLocaleString(place));
