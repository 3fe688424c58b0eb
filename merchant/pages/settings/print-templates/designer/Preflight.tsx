import { Button, Popover, Text, UnstyledButton } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { preflightLayout } from '../../../../shared/print/engine/preflightLayout';
import classes from './designer.module.css';
import { useDesign, useDesignEditor } from './useDesign';

/** Lists problems that would show in print. Stays open while the user goes through them. */
export function Preflight() {
  const { t } = useTranslation();
  const { show } = useDesignEditor();
  const layout = useDesign((editing) => editing.layout);
  const issues = useMemo(() => preflightLayout(layout), [layout]);
  const icon = (
    <IconAlertTriangle size={16} stroke={1.6} className={classes.warning} data-issues={issues.length > 0} />
  );
  return (
    <Popover width={360} position="bottom-end" trapFocus>
      <Popover.Target>
        <Button leftSection={icon}>
          {issues.length > 0
            ? `${issues.length} ${t('settings.designer.issues', { count: issues.length })}`
            : t('settings.designer.preflightOk')}
        </Button>
      </Popover.Target>
      <Popover.Dropdown className={classes.issues}>
        <Text fw={600} size="sm">
          {t('settings.designer.preflightTitle')}
        </Text>
        {issues.length === 0 && <Text size="sm">{t('settings.designer.preflightOk')}</Text>}
        {issues.map(({ elementId, message }, index) => (
          <UnstyledButton
            // biome-ignore lint/suspicious/noArrayIndexKey: an element may have the same issue twice
            key={index}
            className={classes.issue}
            onClick={() => elementId && show(elementId)}
          >
            <IconAlertTriangle size={16} stroke={1.6} className={classes.warning} data-issues />
            <span>{message}</span>
          </UnstyledButton>
        ))}
      </Popover.Dropdown>
    </Popover>
  );
}
