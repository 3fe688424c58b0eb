import { Button, Group, Text, Title, UnstyledButton } from '@mantine/core';
import IconHistory from '@tabler/icons-react/icons/IconHistory';
import { useLayoutEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { SMART_IMPORT_STEPS } from '../../api/sales/smartImport';
import type { ImportStep } from './importRules';
import classes from './imports.module.css';

interface ImportHeaderProps {
  step: ImportStep;
  /** Goes back to an earlier step. Undefined while a request is pending. */
  onStep: ((step: ImportStep) => void) | undefined;
  onHistory: () => void;
}

export function ImportHeader({ step, onStep, onHistory }: ImportHeaderProps) {
  const { t } = useTranslation();
  const heading = useRef<HTMLHeadingElement>(null);
  const shown = useRef(step);
  const current = SMART_IMPORT_STEPS.indexOf(step);

  // A layout effect, so that it runs before the step scrolls to its error.
  useLayoutEffect(() => {
    if (shown.current === step) return;
    shown.current = step;
    heading.current?.focus({ preventScroll: true });
    heading.current?.scrollIntoView({ block: 'nearest' });
  }, [step]);

  return (
    <>
      <Group justify="space-between" wrap="nowrap">
        <div>
          <Title order={3} ref={heading} tabIndex={-1} className={classes.heading}>
            {t('smartImport.wizardTitle')} · {t('smartImport.entity.orders')}
          </Title>
          <Text size="sm" c="dimmed" role="status">
            {t('smartImport.stepProgress', {
              current: current + 1,
              total: SMART_IMPORT_STEPS.length,
              label: t(`smartImport.steps.${step}.label`),
            })}
          </Text>
        </div>
        <Button
          variant="subtle"
          color="gray"
          flex="none"
          px={{ base: 0, sm: 'md' }}
          leftSection={<IconHistory size={16} stroke={1.6} />}
          onClick={onHistory}
        >
          {t('smartImport.viewImportHistory')}
        </Button>
      </Group>
      <ol className={classes.steps}>
        {SMART_IMPORT_STEPS.map((name, index) => (
          <li key={name}>
            <UnstyledButton
              className={classes.step}
              data-state={index < current ? 'done' : index === current ? 'current' : 'later'}
              aria-current={index === current ? 'step' : undefined}
              aria-label={t(`smartImport.steps.${name}.label`)}
              disabled={index >= current || !onStep}
              onClick={() => onStep?.(name)}
            >
              {t(`smartImport.steps.${name}.label`)}
            </UnstyledButton>
          </li>
        ))}
      </ol>
    </>
  );
}
