const FALLBACK_TIME_ZONES = [
  'Asia/Dhaka',
  'UTC',
  'Asia/Dubai',
  'Asia/Kolkata',
  'Asia/Singapore',
  'Europe/London',
  'America/New_York',
];

/** The time zones that the browser supports. Older browsers can't list them. */
export function listTimeZones(): string[] {
  try {
    const zones = Intl.supportedValuesOf('timeZone');
    return zones.length > 0 ? [...zones] : FALLBACK_TIME_ZONES;
  } catch {
    return FALLBACK_TIME_ZONES;
  }
}
