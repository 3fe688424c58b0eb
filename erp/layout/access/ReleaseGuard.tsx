import { Text } from '@mantine/core';
import IconLock from '@tabler/icons-react/icons/IconLock';
import type { ReactNode } from 'react';
import { useLocation } from 'react-router';
import { ListMessage } from '../../../common/office/table/ListMessage';
import { useTranslation } from '../../frame/useTranslation';
import { isHeldBack } from './shownMenu';
import { useFunctionGates } from './useAccess';

/** Stands in the place of a page whose function is not released yet. */
export function ReleaseGuard({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const { pathname } = useLocation();
  if (!isHeldBack(pathname, useFunctionGates())) return children;
  return (
    <ListMessage
      kind="empty"
      icon={<IconLock size={20} stroke={1.6} />}
      text={t('common.appLayout.featureNotReleased')}
      action={<Text c="dimmed">{t('common.appLayout.featureNotReleasedDescription')}</Text>}
    />
  );
}
