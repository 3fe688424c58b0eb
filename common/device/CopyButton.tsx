import { type ReactNode, useEffect, useState } from 'react';
import { copyText } from './copyText';

/** Whether somebody has copied less than so many milliseconds ago. */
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
  /** Draws the button, which says for a moment that it has copied. */
  children(state: { copied: boolean; copy(): void }): ReactNode;
}

export function CopyButton({ value, children }: CopyButtonProps) {
  const [copied, noteCopy] = useCopied(2000);
  return children({ copied, copy: async () => noteCopy(await copyText(value)) });
}
