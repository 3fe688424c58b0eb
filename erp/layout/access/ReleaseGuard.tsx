import { Center, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { useLocation } from 'react-router';
import { useTranslation } from '../../frame/useTranslation';
import { isHeldBack } from './shownMenu';
import { useFunctionGates } from './useAccess';

/** Stands in the place of a page whose function is not released yet. */
export function ReleaseGuard({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const { pathname } = useLocation();
  if (!isHeldBack(pathname, useFunctionGates())) return children;
  return (
    <Center mih={240} ta="center">
      <div>
        <Text fw={600}>{t('common.appLayout.featureNotReleased')}</Text>
        <Text c="dimmed">{t('common.appLayout.featureNotReleasedDescription')}</Text>
      </div>
    </Center>
  );
}
