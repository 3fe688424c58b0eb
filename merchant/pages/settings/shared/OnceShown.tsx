import { Alert, Button, Code, Text } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import IconKey from '@tabler/icons-react/icons/IconKey';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import classes from './OnceShown.module.css';

interface OnceShownProps {
  title: string;
  hint: string;
  /** Only those with a value are shown. */
  values: readonly { label: string; value: string | null | undefined }[];
}

/**
 * Secrets that the service gives a single time. They live in this page's memory alone: nothing writes them to storage or
 * logs.
 */
export function OnceShown({ title, hint, values }: OnceShownProps) {
  const box = useRef<HTMLDivElement>(null);
  const shown = values.filter(({ value }) => value);
  const text = JSON.stringify(shown);
  // biome-ignore lint/correctness/useExhaustiveDependencies: comes into view with every new secret
  useEffect(() => {
    box.current?.scrollIntoView({ block: 'nearest' });
  }, [text]);
  if (shown.length === 0) return null;
  return (
    <Alert ref={box} color="yellow" icon={<IconKey size={20} stroke={1.6} />} title={title}>
      <dl className={classes.values}>
        {shown.map(({ label, value }) => (
          <div key={label}>
            <dt>{label}:</dt>
            <dd>
              <Code dir="ltr">{value}</Code>
              <CopyTextButton text={value ?? ''} />
            </dd>
          </div>
        ))}
      </dl>
      <Text size="xs" c="dimmed">
        {hint}
      </Text>
    </Alert>
  );
}

const COPIED_MS = 1000;

function CopyTextButton({ text }: { text: string }) {
  const { t } = useTranslation();
  const [isCopied, setIsCopied] = useState(false);
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setIsCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [isCopied]);
  return (
    <Button
      size="xs"
      w={100}
      px={4}
      c={isCopied ? 'teal' : undefined}
      leftSection={isCopied ? <IconCheck size={16} stroke={1.6} /> : <IconCopy size={16} stroke={1.6} />}
      onClick={async () => setIsCopied(await copyToClipboard(text))}
    >
      {t(isCopied ? 'common.copied' : 'common.copy')}
    </Button>
  );
}
