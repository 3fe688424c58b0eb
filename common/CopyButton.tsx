import { type ReactNode, useEffect, useState } from 'react';
import { copyText } from './copyText';

const COPIED_MS = 2000;

interface CopyButtonProps {
  value: string;
  /** Draws the button, which says for a moment that it has copied. */
  children(state: { copied: boolean; copy(): void }): ReactNode;
}

export function CopyButton({ value, children }: CopyButtonProps) {
  const [copied, setCopied] = useState(false);
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(() => setCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copied]);
  return children({ copied, copy: async () => setCopied(await copyText(value)) });
}
