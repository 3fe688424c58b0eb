/** A field's text after a keystroke, and the time. */
export interface Keystroke {
  text: string;
  at: number;
}

/** Maximum time between the keystrokes of a scanner, in milliseconds; people type more slowly. */
const SCANNER_PAUSE = 80;
const MIN_CODE_LENGTH = 4;
/** Longer numbers are always codes, even if they arrive slowly. */
const MAX_COUNT_LENGTH = 7;
const LETTER = /\p{L}/u;

/**
 * Barcode scanners act as keyboards: they type into the focused field and end with Enter. Returns the scanned code and
 * the field's text before it, or null if the user has typed.
 */
export function findScannedCode(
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
  const textBefore = keystrokes[first - 1]?.text ?? '';
  // If the code replaced a selected count, its first character didn't make the text longer.
  const isReplaced = (keystrokes[first]?.text.length ?? Number.POSITIVE_INFINITY) <= textBefore.length;
  const before = isReplaced ? '' : textBefore;
  const code = text.startsWith(before) ? text.slice(before.length) : text;
  if (code.length >= MIN_CODE_LENGTH && !LETTER.test(before)) {
    return { code, before: text.startsWith(before) ? before : '' };
  }
  // Letters are always part of a code, even if they arrive slowly.
  const letters = text.search(LETTER);
  if (letters >= 0 && text.length - letters >= MIN_CODE_LENGTH) {
    return { code: text.slice(letters), before: text.slice(0, letters) };
  }
  return text.replace('.', '').length > MAX_COUNT_LENGTH ? { code: text, before: '' } : null;
}
