/** A quick source of numbers from 0 up to 1 that gives the same ones in every run. */
export function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

/** Chooses by weight; the sums are made once, so that choosing thousands of times stays quick. */
export function weighted<Value>(choices: readonly (readonly [value: Value, weight: number])[]) {
  let sum = 0;
  const steps = choices.map(([value, weight]) => {
    sum += weight;
    return { value, upTo: sum };
  });
  return (random: number): Value => {
    const at = random * sum;
    return (steps.find(({ upTo }) => at < upTo) ?? steps[steps.length - 1])?.value as Value;
  };
}

export const pick = <Value>(list: readonly Value[], random: number): Value =>
  list[Math.floor(random * list.length)] as Value;
