import { ActionIcon, Button, Group } from '@mantine/core';
import IconHeadset from '@tabler/icons-react/icons/IconHeadset';
import { useTranslation } from 'react-i18next';
import { useHref, useLocation } from 'react-router';
import { buildSupportUrl } from '../../frame/supportUrl';
import classes from './SupportLink.module.css';

/** The link to the platform's support page. Its URL contains the current page. */
export function SupportLink({ compact = false }: { compact?: boolean }) {
  const { t } = useTranslation();
  const label = t('shell.support30x7');
  const href = buildSupportUrl({ path: useHref(useLocation().pathname) });

  const icon = (
    <ActionIcon
      component="a"
      href={href}
      aria-label={label}
      title={label}
      hiddenFrom={compact ? undefined : 'xl'}
      data-testid={compact ? 'support-entry' : 'support-entry-compact-fallback'}
    >
      <IconHeadset size={compact ? 16 : 18} stroke={1.6} />
    </ActionIcon>
  );
  if (compact) return icon;
  return (
    <>
      {icon}
      <Button
        component="a"
        href={href}
        radius={100}
        visibleFrom="xl"
        data-testid="support-entry"
        leftSection={
          <Group gap={6}>
            <span className={classes.dot} />
            <IconHeadset size={16} stroke={1.6} />
          </Group>
        }
      >
        {label}
      </Button>
    </>
  );
}
