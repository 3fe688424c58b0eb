import { Tooltip } from '@mantine/core';
import { type PointerEvent, type ReactNode, useEffect, useRef, useState } from 'react';
import type { EmployeeNote } from '../../api/orders/orders';
import classes from './notes.module.css';

interface EmployeeNotesHoverProps {
  notes: readonly EmployeeNote[];
  /** Makes the content a button that opens the notes. */
  onOpen?: () => void;
  children: ReactNode;
}

const HOVER_DELAY_MS = 150;

/**
 * Shows all notes in a tooltip beside a cell that only has room for a few. It is only mounted while it is visible.
 */
export function EmployeeNotesHover({ notes, onOpen, children }: EmployeeNotesHoverProps) {
  const target = useRef<HTMLSpanElement>(null);
  const timer = useRef(0);
  const [shown, setShown] = useState(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  function enter({ pointerType }: PointerEvent) {
    // On touch screens the notes are shown when the cell gets the focus.
    if (pointerType === 'mouse') timer.current = window.setTimeout(() => setShown(true), HOVER_DELAY_MS);
  }
  function leave() {
    clearTimeout(timer.current);
    setShown(false);
  }

  const label = notes.length > 0 ? `Employee notes: ${notes.length}` : 'No employee notes';
  return (
    <>
      {/* biome-ignore-start lint/a11y: both roles support these attributes */}
      <span
        ref={target}
        className={classes.hover}
        role={onOpen ? 'button' : 'note'}
        aria-label={label}
        tabIndex={onOpen || notes.length > 0 ? 0 : undefined}
        data-opens={onOpen || notes.length > 0 ? true : undefined}
        onPointerEnter={enter}
        onPointerLeave={leave}
        onFocus={() => setShown(true)}
        onBlur={leave}
        onClick={(event) => {
          event.stopPropagation();
          onOpen?.();
        }}
        onKeyDown={(event) => {
          if (!onOpen || (event.key !== 'Enter' && event.key !== ' ')) return;
          event.preventDefault();
          onOpen();
        }}
      >
        {children}
      </span>
      {/* biome-ignore-end lint/a11y: see above */}
      {shown && (
        <Tooltip
          target={target}
          opened
          position="right"
          multiline
          maw={320}
          withArrow
          zIndex={1000}
          label={<EmployeeNotesPreview notes={notes} />}
        />
      )}
    </>
  );
}

export function EmployeeNotesPreview({ notes }: { notes: readonly EmployeeNote[] }) {
  const texts = notes.map(({ id, note }) => ({ id, text: note.trim() })).filter(({ text }) => text);
  if (texts.length === 0) return <>No employee notes</>;
  return (
    <div className={classes.preview}>
      {texts.map(({ id, text }) => (
        <div key={id} dir="auto">
          {text}
        </div>
      ))}
    </div>
  );
}
