/** What a field held after a keystroke, and when. */
export interface Keystroke {
  text: string;
  at: number;
}

/** Nobody types so fast. */
const SCANNER_PAUSE = 80;
const SHORTEST_CODE = 4;
/** Nobody counts so many, however slowly a scanner types them. */
const LONGEST_COUNT = 7;
const LETTER = /\p{L}/u;

/**
 * Hand scanners type like keyboards, into whatever field has the focus, and end with Enter. Gives the code, and what stood
 * in the field before; null when a person has typed.
 */
export function scannedCode(
  keystrokes: readonly Keystroke[],
  enteredAt: number,
): { code: string; before: string } | null {
  const text = keystrokes.at(-1)?.text ?? '';
  let first = keystrokes.length;
  let next = enteredAt;
  for (const { at } of keystrokes.toReversed()) {
    if (next - at > SCANNER_PAUSE) break;
    next = at;
    first -= 1;
  }
  const stood = keystrokes[first - 1]?.text ?? '';
  // Typed over a selected count, the code begins no longer than that was.
  const isOver = (keystrokes[first]?.text.length ?? Number.POSITIVE_INFINITY) <= stood.length;
  const before = isOver ? '' : stood;
  const code = text.startsWith(before) ? text.slice(before.length) : text;
  if (code.length >= SHORTEST_CODE && !LETTER.test(before)) {
    return { code, before: text.startsWith(before) ? before : '' };
  }
  // Nobody counts in letters, however slowly they come.
  const letters = text.search(LETTER);
  if (letters >= 0 && text.length - letters >= SHORTEST_CODE) {
    return { code: text.slice(letters), before: text.slice(0, letters) };
  }
  return text.replace('.', '').length > LONGEST_COUNT ? { code: text, before: '' } : null;
}
