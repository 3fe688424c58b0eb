import i18n from 'i18next';

/** English alone would put the month first. */
const PLACES: Record<string, string> = { en: 'en-GB', bn: 'bn-BD' };

/** In the page's language; "—" for none, and as it came when it cannot be read. */
const inWords =
  (write: (date: Date, place: string | undefined) => string) =>
  (timestamp: string | number | null | undefined) => {
    if (!timestamp) return '—';
    const date = new Date(timestamp);
    return Number.isNaN(date.getTime()) ? String(timestamp) : write(date, PLACES[i18n.language]);
  };

export const dayText = inWords((date, place) => date.toLocaleDateString(place));
export const timeText = inWords((date, place) => date.toLocaleString(place));
