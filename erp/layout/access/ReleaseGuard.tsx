import { Stack, Text, Title } from '@mantine/core';
import IconLock from '@tabler/icons-react/icons/IconLock';
import type { ReactNode } from 'react';
import { useLocation } from 'react-router';
import { IconTile } from '../../../common/office/IconTile';
import { useTranslation } from '../../frame/useTranslation';
import { isUnreleased } from './shownMenu';
import { useFunctionGates } from './useAccess';

/** Shows a notice instead of a page whose function isn't released yet. */
export function ReleaseGuard({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const { pathname } = useLocation();
  if (!isUnreleased(pathname, useFunctionGates())) return children;
  return (
    <Stack align="center" justify="center" gap="xs" mih={240} ta="center">
      <IconTile>
        <IconLock size={20} stroke={1.6} />
      </IconTile>
      <Title order={1} fz="md">
        {t('common.appLayout.featureNotReleased')}
      </Title>
      <Text c="dimmed">{t('common.appLayout.featureNotReleasedDescription')}</Text>
    </Stack>
  );
}
