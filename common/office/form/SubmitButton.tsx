import { Button, type ButtonProps } from '@mantine/core';
import { createContext, type ReactNode, useContext } from 'react';

/** State of a `FormFrame` for its fields and buttons. */
interface FrameState {
  /** Changes with each record in the form. */
  record: string;
  /** Whether another record follows. */
  hasNext: boolean;
  isIncomplete: boolean;
  isPending: boolean;
}

export const FrameContext = createContext<FrameState | null>(null);

/** "Save" of the `FormFrame` around it. */
export function SubmitButton(props: ButtonProps & { children: ReactNode }) {
  const { hasNext = false, isIncomplete = false, isPending = false } = useContext(FrameContext) ?? {};
  return (
    <Button
      type="submit"
      variant="filled"
      loading={isPending}
      // Not disabled if more records follow: people who type without looking up have to reach it by Tab in any case.
      disabled={isIncomplete && !hasNext}
      data-disabled={isIncomplete || undefined}
      aria-disabled={isIncomplete || undefined}
      // Keeps the field's focus until the click: an error that shows on blur would move the button away.
      onMouseDown={(event) => event.preventDefault()}
      onClick={(event) => {
        // The first click of a double click has submitted the form, which holds the next record by now.
        if (event.detail > 1) event.preventDefault();
        else event.currentTarget.focus();
      }}
      {...props}
    />
  );
}
