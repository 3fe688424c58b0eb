import { latinDigits } from '../../values/latinDigits';

export interface Choice<Value> {
  value: Value;
  label: string;
  /** Its name in the other language: found by typing, too. */
  otherName?: string | null | undefined;
  disabled?: boolean;
  /** Heads it and its neighbours of the same group. */
  group?: string;
  /**
   * Does something else, such as creating what was typed. It stands below all others, whatever is typed, and has to be
   * meant: nobody takes it by going on.
   */
  act?(): void;
}

type Group<Value> = { group: string; items: readonly Choice<Value>[] };

/** Names that stand for themselves, choices, and groups of them. */
export type Choices<Value> = readonly (NoInfer<Value> | Choice<Value> | Group<Value>)[];

export const listChoices = <Value extends string | number>(choices: Choices<Value>): Choice<Value>[] =>
  choices.flatMap((one) => {
    if (typeof one !== 'object') return { value: one, label: String(one) };
    return 'items' in one ? one.items.map((item) => ({ ...item, group: one.group })) : one;
  });

/** Keyboards differ in their digits, and some write a Bengali letter as one sign where others need two. */
const plain = (text: string) => latinDigits(text).normalize('NFC').toLowerCase();

/**
 * The choices that hold every typed word. `areFound`: the service has looked for them, so all fit. What is called exactly
 * so comes first: Enter on "Tejgaon" doesn't take "Tejgaon Industrial Area". Beginnings of words come next: "rent" means
 * the rent, not a current account.
 */
export function findChoices<One extends Choice<unknown>>(
  choices: readonly One[],
  typed: string,
  areFound = false,
): One[] {
  const wanted = plain(typed.trim());
  const words = wanted.split(/\s+/);
  const called: One[] = [];
  const beginning: One[] = [];
  const saying: One[] = [];
  const holding: One[] = [];
  const acting: One[] = [];
  for (const choice of choices) {
    const names = plain(`\n${choice.label}\n${choice.otherName ?? ''}\n`);
    if (choice.act) acting.push(choice);
    else if (names.includes(`\n${wanted}\n`)) called.push(choice);
    else if (names.includes(`\n${wanted}`) || names.includes(` ${wanted}`)) beginning.push(choice);
    else if (names.includes(wanted)) saying.push(choice);
    else if (areFound || words.every((word) => names.includes(word))) holding.push(choice);
  }
  return [...called, ...beginning, ...saying, ...holding, ...acting];
}
