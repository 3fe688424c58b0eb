import { Alert, Code, Text } from '@mantine/core';
import IconKey from '@tabler/icons-react/icons/IconKey';
import { useEffect, useRef } from 'react';
import { CopyButton } from './CopyButton';
import classes from './OnceShown.module.css';

interface OnceShownProps {
  title: string;
  hint: string;
  /** Only those with a value are shown. */
  values: readonly { label: string; value: string | null | undefined }[];
}

/** Secrets that the service returns only once. They are only kept in memory, and never written to storage or logs. */
export function OneTimeSecrets({ title, hint, values }: OnceShownProps) {
  const box = useRef<HTMLDivElement>(null);
  const shown = values.filter(({ value }) => value);
  const text = JSON.stringify(shown);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new secret
  useEffect(() => {
    box.current?.scrollIntoView({ block: 'nearest' });
  }, [text]);
  if (shown.length === 0) return null;
  return (
    <Alert
      ref={box}
      style={{ scrollMarginBlock: 84 }}
      color="yellow"
      icon={<IconKey size={20} stroke={1.6} />}
      title={title}
    >
      <dl className={classes.values}>
        {shown.map(({ label, value }) => (
          <div key={label}>
            <dt>{label}:</dt>
            <dd>
              <Code dir="ltr">{value}</Code>
              <CopyButton text={value ?? ''} />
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
