/** A fast pseudo-random generator from 0 to 1, with the same sequence in every run. */
export function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

/** Returns a function that picks by weight. The sums are precomputed, because it is called thousands of times. */
export function weightedPicker<Value>(choices: readonly (readonly [value: Value, weight: number])[]) {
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
