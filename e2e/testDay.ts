/**
 * Tests have a day of their own, so that they pass on every day of the year: the sample records lie around today, and on
 * the first of a month it has hardly any. `TEST_DAY=2028-02-29 npm test` tries another one.
 */
const BEGIN = Date.parse(`${process.env.TEST_DAY || '2026-12-24'}T11:00:00+06:00`);

/** How far that is from now. Time goes on as usual. */
export const SHIFT = BEGIN - Date.now();

/** Runs in pages, too, so it uses nothing from outside. */
export function shiftClock(by: number): void {
  globalThis.Date = new Proxy(Date, {
    construct: (real, given, made) =>
      Reflect.construct(real, given.length > 0 ? given : [real.now() + by], made),
    apply: (real) => new real(real.now() + by).toString(),
    get: (real, name) => (name === 'now' ? () => real.now() + by : Reflect.get(real, name)),
  });
}

shiftClock(SHIFT);
