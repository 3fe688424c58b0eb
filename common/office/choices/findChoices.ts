import { latinDigits } from '../../values/latinDigits';

export interface Choice<Value> {
  value: Value;
  label: string;
  /** The name in the other language, by which it can be found as well. */
  otherName?: string | null | undefined;
  disabled?: boolean;
  /** Heading above it and its neighbours of the same group. */
  group?: string;
  /**
   * An action in place of a choice, such as creating what was typed. Always listed last, and only taken by Enter or a
   * click, never by leaving the field.
   */
  act?(): void;
}

type Group<Value> = { group: string; items: readonly Choice<Value>[] };

/** Plain values, choices, and groups of choices. */
export type Choices<Value> = readonly (NoInfer<Value> | Choice<Value> | Group<Value>)[];

export const listChoices = <Value extends string | number>(choices: Choices<Value>): Choice<Value>[] =>
  choices.flatMap((one) => {
    if (typeof one !== 'object') return { value: one, label: String(one) };
    return 'items' in one ? one.items.map((item) => ({ ...item, group: one.group })) : one;
  });

/** For comparing: keyboards have different digits, and some type a Bengali letter as one code point, others as two. */
const plain = (text: string) => latinDigits(text).normalize('NFC').toLowerCase();

/**
 * The choices that contain every typed word, or all if the service has found them (`areFound`). Exact matches come
 * first: Enter on "Tejgaon" doesn't take "Tejgaon Industrial Area". Beginnings of words come next: "rent" means the
 * rent, not a current account.
 */
export function findChoices<One extends Choice<unknown>>(
  choices: readonly One[],
  typed: string,
  areFound = false,
): One[] {
  const searched = plain(typed.trim());
  const words = searched.split(/\s+/);
  const exact: One[] = [];
  const startingWith: One[] = [];
  const containing: One[] = [];
  const withAllWords: One[] = [];
  const actions: One[] = [];
  for (const choice of choices) {
    const names = plain(`\n${choice.label}\n${choice.otherName ?? ''}\n`);
    if (choice.act) actions.push(choice);
    else if (names.includes(`\n${searched}\n`)) exact.push(choice);
    else if (names.includes(`\n${searched}`) || names.includes(` ${searched}`)) startingWith.push(choice);
    else if (names.includes(searched)) containing.push(choice);
    else if (areFound || words.every((word) => names.includes(word))) withAllWords.push(choice);
  }
  return [...exact, ...startingWith, ...containing, ...withAllWords, ...actions];
}
