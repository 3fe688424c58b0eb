import { useCombobox } from '@mantine/core';
import { type ChangeEvent, type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from 'react';
import { flushSync } from 'react-dom';
import { leadToFound, useUnread } from '../form/useUnread';
import { type Choice, findChoices } from './findChoices';

export interface SearchRules {
  /** A choice acts at once, as a filter does: nobody takes one by going past, only by Enter or a click. */
  actsAtOnce?: boolean | undefined;
  /** Chooses what the page shows. What isn't found is dropped when the field is left: there is no form to hold back. */
  isView?: boolean | undefined;
  /** The choices for what was typed are still to come. */
  loading?: boolean | undefined;
  /** The service has found these choices for what was typed, so all of them fit. */
  isFound?: boolean | undefined;
  /** For a service that searches: gets what is typed, and an empty text when that is over. */
  onSearch?: ((typed: string) => void) | undefined;
  /** How many choices are drawn at once. More come when the list is scrolled to its end. */
  limit?: number | undefined;
}

interface SearchedField<Value> extends SearchRules {
  choices: readonly Choice<Value>[];
  /** Of a field for one. When something else changes it, such as a button beside the field, what was typed is over. */
  value?: Value | null;
  /** What the field names while nobody types. */
  chosen?: Choice<Value> | undefined;
  isChosen(value: Value): boolean;
  /** The list stays open for the next choice. */
  takesMany?: boolean;
  onTake(choice: Choice<Value>): void;
  /** Takes back what is chosen, where nothing may be: so does an emptied field. */
  onEmpty?: (() => void) | undefined;
}

/** Some books have thousands of accounts and parties. */
const DRAWN = 100;

/** The rules of a field that is searched by typing: when its list opens, which choice is marked, and when it is taken. */
export function useSearch<Value extends string | number>({
  choices,
  value: current,
  chosen,
  isChosen,
  takesMany = false,
  onTake,
  onEmpty,
  actsAtOnce,
  isView,
  loading = false,
  isFound,
  onSearch,
  limit = DRAWN,
}: SearchedField<Value>) {
  const listId = useId();
  const list = useCombobox();
  const isOpen = list.dropdownOpened;
  /** What somebody is typing; null when nobody is. */
  const [typed, setTyped] = useState<string | null>(null);
  /** Where the arrow keys have led. */
  const [pointed, setPointed] = useState<Value | null>(null);
  /** Was typed before it could be found: it is taken as soon as it is. */
  const [isAwaited, setIsAwaited] = useState(false);
  const [drawn, setDrawn] = useState(limit);

  const name = chosen?.label ?? '';
  /** An emptied field, and one that says again what is chosen, show all choices. */
  const searches = (text: string) => text.trim() !== '' && text.trim() !== name.trim();
  const isSearching = typed !== null && searches(typed);
  const isMissing = chosen && !choices.some(({ value }) => value === chosen.value);
  const all = isMissing ? [chosen, ...choices] : choices;
  const found = isSearching ? findChoices(choices, typed, isFound) : all;
  const shown = found.filter((choice, place) => place < drawn || choice.act);
  const marked =
    shown.find(({ value }) => value === pointed) ??
    (isSearching && !loading ? shown.find(({ disabled }) => !disabled) : undefined);
  /** Is taken by going on. */
  const meant = marked?.act ? undefined : marked;
  const isUnknown = isSearching && !meant;
  /** It stays in the field, so that nothing is sent with what was chosen before. */
  const isKept = isUnknown && (loading || !isView);
  // Its form is not sent as long as the field says something else than what is chosen.
  const unread = useUnread(list.targetRef, isUnknown || isAwaited, isAwaited && (loading || !isUnknown));
  /** What was typed counts by going on. */
  const countsAnyway = typed !== null && !actsAtOnce;
  const hasFocus = () => document.activeElement === list.targetRef.current;

  function forget() {
    setTyped(null);
    setPointed(null);
    setIsAwaited(false);
    setDrawn(limit);
    onSearch?.('');
  }

  function stop() {
    forget();
    list.closeDropdown();
  }

  function take(choice: Choice<Value>) {
    forget();
    if (!takesMany || !hasFocus()) list.closeDropdown();
    if (choice.act) choice.act();
    else onTake(choice);
  }

  function takeTyped(choice = meant) {
    // Whoever types the name of a chosen one means to have it, not to take it out.
    if (choice && !(isSearching && isChosen(choice.value))) take(choice);
    else if (isKept) {
      setIsAwaited(true);
      // The next Enter is for the form.
      if (loading) list.closeDropdown();
    } else {
      if (typed === '' && chosen) onEmpty?.();
      stop();
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: looks once
  useEffect(() => {
    const isHeldBack = list.targetRef.current?.closest('form, fieldset');
    // A mere button would send the last choice while the field says something else.
    if (!isHeldBack && !actsAtOnce && !isView) console.error('A searched list needs a form, or isView.');
  }, []);

  const isAnswered = isAwaited && !isKept;
  const takeAnswer = useEffectEvent(() => {
    // Which one of several is taken, nobody has seen yet: it isn't sent before.
    if (found.filter(({ act, disabled }) => !act && !disabled).length > 1)
      leadToFound(list.targetRef.current);
    takeTyped();
  });
  useEffect(() => {
    if (!isAnswered) return;
    // The same answer may bring the choices of several fields. Each has to see what the one before it has changed.
    const timer = setTimeout(() => flushSync(takeAnswer));
    return () => clearTimeout(timer);
  }, [isAnswered]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when another one is chosen
  useEffect(() => {
    // The choices have brought a usual one with them: what was typed for this moment is about to take its place.
    if (!hasFocus() && !isAnswered) forget();
  }, [current]);

  // What is typed next takes the place of the name that the field has got.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the field shows another name
  useEffect(() => {
    const field = list.targetRef.current;
    if (typed === null && hasFocus() && field instanceof HTMLInputElement) field.select();
  }, [typed === null, name]);

  function type({ currentTarget: { value: text } }: ChangeEvent<HTMLInputElement>) {
    // Browsers fill in fields by themselves, too.
    if (!hasFocus()) return;
    setTyped(text);
    setPointed(null);
    setIsAwaited(false);
    setDrawn(limit);
    list.openDropdown();
    onSearch?.(searches(text) ? text : '');
  }

  function leave() {
    // Whoever looks into another window goes on typing afterwards.
    if (hasFocus()) return;
    list.closeDropdown();
    if (isAwaited && loading) return;
    if (countsAnyway) takeTyped();
    else stop();
  }

  function point(step: 1 | -1) {
    const offered = shown.filter(({ disabled }) => !disabled);
    const from = offered.findIndex(({ value }) => value === (marked ?? chosen)?.value);
    const next = isOpen ? Math.max(from + step, -1) : Math.max(from, 0);
    setPointed(offered.at(next % offered.length)?.value ?? null);
    list.openDropdown();
  }

  function pressEnter(event: KeyboardEvent) {
    if (!isOpen && (typed === null || isAwaited)) return;
    // It takes a choice or closes the list. The form is sent by the next one.
    event.preventDefault();
    // The list says that there is no such choice.
    if (isSearching && !marked && !loading) event.stopPropagation();
    else takeTyped(marked);
  }

  function press(event: KeyboardEvent) {
    const { key, keyCode, nativeEvent } = event;
    // Letters are put together in a window of the keyboard's own. Safari closes that before it tells of the key.
    if (nativeEvent.isComposing || keyCode === 229) return;
    if (key === 'Enter') pressEnter(event);
    // Before the focus moves on: the next field may be there only for this choice.
    else if (key === 'Tab' && countsAnyway) takeTyped();
    else if (key === 'Escape') stop();
    else if (key === 'ArrowDown' || key === 'ArrowUp') {
      event.preventDefault();
      point(key === 'ArrowDown' ? 1 : -1);
    }
  }

  const optionId = (place: number) => `${listId}-${place}`;
  return {
    list,
    listId,
    optionId,
    isSearching,
    isLoading: loading,
    /** Was left with a name that isn't there. */
    isMissed: isUnknown && !isOpen && !loading,
    isChosen,
    shown,
    marked,
    take,
    stop,
    drawMore: () => setDrawn(drawn + limit),
    target: {
      withKeyboardNavigation: false,
      withExpandedAttribute: true,
      'aria-expanded': isOpen,
      'aria-controls': isOpen ? listId : undefined,
      'aria-activedescendant': isOpen && marked ? optionId(shown.indexOf(marked)) : undefined,
    },
    field: {
      value: typed ?? name,
      loading,
      ...unread,
      // What is chosen is selected by Tab and by each click: typing takes its place.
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
