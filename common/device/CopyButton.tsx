import { type ReactNode, useEffect, useState } from 'react';
import { copyText } from './copyText';

/** Whether something was copied in the last `time` milliseconds, and the function that notes a copy. */
export function useCopied(time: number) {
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), time);
    return () => clearTimeout(timer);
  }, [copies, time]);
  const note = (copied: boolean) => copied && setCopies((count) => count + 1);
  return [copies > 0, note] as const;
}

interface CopyButtonProps {
  value: string;
  /** Renders the button; `copied` is true for a moment after a copy. */
  children(state: { copied: boolean; copy(): void }): ReactNode;
}

export function CopyButton({ value, children }: CopyButtonProps) {
  const [copied, noteCopy] = useCopied(2000);
  return children({ copied, copy: async () => noteCopy(await copyText(value)) });
}
