import { useCombobox } from '@mantine/core';
import { type ChangeEvent, type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from 'react';
import { flushSync } from 'react-dom';
import { cancelSubmitAndFocus, useFieldValidity } from '../form/useFieldValidity';
import { type Choice, findChoices } from './findChoices';

/*
 * What happens to the typed text follows from its state:
 *
 * | state      | the field shows                     | Enter, Tab or leaving the field (1)      | its form            |
 * | ---------- | ----------------------------------- | ---------------------------------------- | ------------------- |
 * | `ready`    | the choice, or a text with a match  | takes the match, or clears the choice    | is submitted        |
 * | `loading`  | a text whose choices are loading    | keeps the text, which is then `awaited`  | is held back        |
 * | `awaited`  | the same                            | keeps the text                           | waits for the match |
 * | `answered` | the same, until the match is taken  | takes the match                          | waits for that      |
 * | `missed`   | a text without a match, and says so | keeps the text                           | is held back        |
 *
 * (1) With a closed list Enter submits the form. `actsAtOnce` and `isView` make exceptions.
 */
type State = 'ready' | 'loading' | 'awaited' | 'answered' | 'missed';

export interface SearchRules {
  /** Choosing takes effect at once, as in a filter: only Enter or a click chooses, not leaving the field. */
  actsAtOnce?: boolean | undefined;
  /** Chooses what the page shows. Text without a match is dropped on blur, as there is no form to hold back. */
  isView?: boolean | undefined;
  /** The choices for the typed text are still loading. */
  loading?: boolean | undefined;
  /** The service has found these choices for what was typed, so all of them fit. */
  isFound?: boolean | undefined;
  /** For a search by the service: called with the typed text, and with an empty one when typing ends. */
  onSearch?: ((typed: string) => void) | undefined;
  /** How many choices are rendered at once. More follow when the list is scrolled to its end. */
  limit?: number | undefined;
}

interface SearchedField<Value> extends SearchRules {
  choices: readonly Choice<Value>[];
  /** For a single choice. When it changes from outside, such as by a button, the typed text is dropped. */
  value?: Value | null;
  /** Shown while the user is not typing. */
  chosen?: Choice<Value> | undefined;
  isChosen(value: Value): boolean;
  /** The list stays open for the next choice. */
  isMultiple?: boolean;
  onTake(choice: Choice<Value>): void;
  /** Clears the choice if it is optional, as emptying the field does. */
  onEmpty?: (() => void) | undefined;
}

/** Some books have thousands of accounts and parties. */
const DEFAULT_LIMIT = 100;

/**
 * Delay before the first of several matches is taken. An Enter within this time comes from a user who types on without
 * looking, and must not submit a match that hasn't been seen.
 */
const UNSEEN_MS = 500;

/** The rules of a searched field: when its list opens, which choice is highlighted, and when it is taken. */
export function useSearch<Value extends string | number>({
  choices,
  value: current,
  chosen,
  isChosen,
  isMultiple = false,
  onTake,
  onEmpty,
  actsAtOnce,
  isView,
  loading = false,
  isFound,
  onSearch,
  limit = DEFAULT_LIMIT,
}: SearchedField<Value>) {
  const listId = useId();
  const list = useCombobox();
  const isOpen = list.dropdownOpened;
  /** The text being typed; null if there is none. */
  const [typed, setTyped] = useState<string | null>(null);
  /** The choice that the arrow keys have reached. */
  const [arrowValue, setArrowValue] = useState<Value | null>(null);
  /** Enter was pressed or the field left without a match: that is taken as soon as there is one. */
  const [isLeft, setIsLeft] = useState(false);
  const [renderedCount, setRenderedCount] = useState(limit);

  const name = chosen?.label ?? '';
  /** An empty text, or the name of the current choice, shows all choices. */
  const searches = (text: string) => text.trim() !== '' && text.trim() !== name.trim();
  const isSearching = typed !== null && searches(typed);
  const all = !chosen || choices.some(({ value }) => value === chosen.value) ? choices : [chosen, ...choices];
  const found = isSearching ? findChoices(choices, typed, isFound) : all;
  const shown = found.filter((choice, index) => index < renderedCount || choice.act);
  const highlighted =
    shown.find(({ value }) => value === arrowValue) ??
    (isSearching && !loading ? shown.find(({ disabled }) => !disabled) : undefined);
  /** Taken when the field is left. */
  const match = highlighted?.act ? undefined : highlighted;
  let state: State = isLeft ? 'answered' : 'ready';
  if (isSearching && !match && loading) state = isLeft ? 'awaited' : 'loading';
  else if (isSearching && !match && !isView) state = 'missed';
  const unread = useFieldValidity(
    list.targetRef,
    state !== 'ready',
    state === 'awaited' || state === 'answered',
  );
  /** Leaving the field takes the typed text. */
  const takesOnBlur = typed !== null && !actsAtOnce;
  const hasFocus = () => document.activeElement === list.targetRef.current;

  function restart(text: string | null) {
    setTyped(text);
    setArrowValue(null);
    setIsLeft(false);
    setRenderedCount(limit);
    onSearch?.(text && searches(text) ? text : '');
  }

  function stop() {
    restart(null);
    list.closeDropdown();
  }

  function take(choice: Choice<Value>) {
    restart(null);
    if (!isMultiple || !hasFocus()) list.closeDropdown();
    if (choice.act) choice.act();
    else onTake(choice);
  }

  function takeTyped(choice = match) {
    // Typing the name of a chosen one again doesn't remove it.
    if (choice && !(isSearching && isChosen(choice.value))) return take(choice);
    if (typed === '' && chosen) onEmpty?.();
    if (state === 'ready' || state === 'answered') restart(null);
    else setIsLeft(true);
    // So that the next Enter submits the form.
    list.closeDropdown();
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: looks once
  useEffect(() => {
    // The last record's field may have left its search behind.
    onSearch?.('');
    const isHeldBack = list.targetRef.current?.closest('form, fieldset');
    // Without a form, a button would send the last choice while the field shows another text.
    if (!isHeldBack && !actsAtOnce && !isView) console.error('A searched list needs a form, or isView.');
  }, []);

  const isAmbiguous = found.filter((one) => !one.act && !one.disabled).length > 1;
  const takeLoadedMatch = useEffectEvent(() => {
    // With several matches the user sees which one was taken before the form is submitted.
    if (isAmbiguous) cancelSubmitAndFocus(list.targetRef.current);
    takeTyped();
  });
  useEffect(() => {
    if (state !== 'answered') return;
    // Several fields may get their choices at once, and each has to see what the one before it has changed.
    const timer = setTimeout(() => flushSync(takeLoadedMatch), isAmbiguous ? UNSEEN_MS : 0);
    return () => clearTimeout(timer);
  }, [state, isAmbiguous]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when another one is chosen
  useEffect(() => {
    // Not if the choices came with a default: the typed text is about to replace that.
    if (!hasFocus() && state !== 'answered') restart(null);
  }, [current]);

  // Selects the new name, so that typing replaces it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the field shows another name
  useEffect(() => {
    const field = list.targetRef.current;
    if (typed === null && hasFocus() && field instanceof HTMLInputElement) field.select();
  }, [typed === null, name]);

  function type({ currentTarget: { value: text } }: ChangeEvent<HTMLInputElement>) {
    // Ignores the browser's autofill.
    if (!hasFocus()) return;
    restart(text);
    list.openDropdown();
  }

  function leave() {
    // Another window is active: typing goes on afterwards.
    if (hasFocus()) return;
    list.closeDropdown();
    if (takesOnBlur) takeTyped();
    else if (state !== 'awaited') stop();
  }

  function moveHighlight(step: 1 | -1) {
    const offered = shown.filter(({ disabled }) => !disabled);
    const from = offered.findIndex(({ value }) => value === (highlighted ?? chosen)?.value);
    const next = isOpen ? Math.max(from + step, -1) : Math.max(from, 0);
    setArrowValue(offered.at(next % offered.length)?.value ?? null);
    list.openDropdown();
  }

  function pressEnter(event: KeyboardEvent) {
    if (!isOpen && (typed === null || isLeft)) return;
    // This Enter takes a choice or closes the list; the next one submits the form.
    event.preventDefault();
    // A filter's list shows that there is no match. In a form the field says so, and the next Enter submits it.
    if (state === 'missed' && !highlighted && actsAtOnce) event.stopPropagation();
    else takeTyped(highlighted);
  }

  function press(event: KeyboardEvent) {
    const { key, keyCode, nativeEvent } = event;
    // The key belongs to an input method. Safari ends the composition before the event, and only the key code tells.
    if (nativeEvent.isComposing || keyCode === 229) return;
    if (key === 'Enter') pressEnter(event);
    // Before the focus moves on: the next field may be there only for this choice.
    else if (key === 'Tab' && takesOnBlur) takeTyped();
    else if (key === 'Escape') stop();
    else if (key === 'ArrowDown' || key === 'ArrowUp') {
      event.preventDefault();
      moveHighlight(key === 'ArrowDown' ? 1 : -1);
    }
  }

  const optionId = (index: number) => `${listId}-${index}`;
  return {
    list,
    listId,
    optionId,
    isSearching,
    isLoading: loading,
    isMissed: state === 'missed' && !isOpen,
    isChosen,
    shown,
    highlighted,
    take,
    stop,
    renderMore: () => setRenderedCount(renderedCount + limit),
    target: {
      withKeyboardNavigation: false,
      withExpandedAttribute: true,
      'aria-expanded': isOpen,
      'aria-controls': isOpen ? listId : undefined,
      'aria-activedescendant': isOpen && highlighted ? optionId(shown.indexOf(highlighted)) : undefined,
    },
    field: {
      value: typed ?? name,
      loading,
      ...unread,
      // For `selectValueOnFocus`: a chosen name is selected on focus and on each click, so that typing replaces it.
      'data-searched': typed === null ? 'chosen' : 'typed',
      onChange: type,
      onClick: () => list.openDropdown(),
      onFocus: () => typed !== null && list.openDropdown(),
      onBlur: leave,
      onKeyDown: press,
    },
  };
}

export type Search<Value extends string | number> = ReturnType<typeof useSearch<Value>>;
