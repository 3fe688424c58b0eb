/** The first letters of the first two words, or the first two letters of a single word. */
export function partyInitials(name: string): string {
  const [first = '', second] = name.trim().split(/\s+/);
  // A Bengali letter may consist of several characters.
  const [one = '', two = ''] = letters(first);
  return `${one}${second ? letters(second)[0] : two}`.toUpperCase() || '?';
}

const segmenter = new Intl.Segmenter(undefined, { granularity: 'grapheme' });
const letters = (word: string) => [...segmenter.segment(word)].map(({ segment }) => segment);
