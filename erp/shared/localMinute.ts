/** A moment on this device's clock, to the minute: 2026-12-23 14:05. */
export function localMinute(moment: string): string {
  const date = new Date(moment);
  const local = new Date(date.getTime() - date.getTimezoneOffset() * 60_000);
  return local.toISOString().slice(0, 16).replace('T', ' ');
}
