/**
 * Tests run on a fixed date, so that failures are reproducible. `TEST_DAY=2028-02-29 npm test` tries another one, and
 * `TEST_DAY=2027-02-28T23:58` a change of date in Bangladesh.
 */
const [day, time = '11:00'] = (process.env.TEST_DAY || '2026-12-24').split('T');
const BEGIN = Date.parse(`${day}T${time}:00+06:00`);

/** Offset of the test's clock, which keeps running. */
export const CLOCK_OFFSET = BEGIN - Date.now();

/** Also serialised to run in pages, so it must not use anything from outside. */
export function shiftClock(by: number): void {
  globalThis.Date = new Proxy(Date, {
    construct: (real, given, made) =>
      Reflect.construct(real, given.length > 0 ? given : [real.now() + by], made),
    apply: (real) => new real(real.now() + by).toString(),
    get: (real, name) => (name === 'now' ? () => real.now() + by : Reflect.get(real, name)),
  });
}

shiftClock(CLOCK_OFFSET);
