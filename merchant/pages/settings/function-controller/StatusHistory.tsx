import { Card, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { SideDrawer } from '../../../../common/office/SideDrawer';
import { functionQueries } from '../../../api/settings/functionController';
import type { FunctionStatus } from '../../../frame/session';
import { formatTimestamp } from '../shared/formatTimestamp';

/** Who released what, and when. */
export function StatusHistory({ opened, onClose }: { opened: boolean; onClose: () => void }) {
  const { t, i18n } = useTranslation();
  const history = useQuery(functionQueries.history());
  const word = (status: FunctionStatus | null) =>
    status === null ? '—' : t(`functionController.status.${status}`, { defaultValue: status });
  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('functionController.historyTitle')}>
      <Stack gap="sm">
        <Text size="sm" c="dimmed">
          {t('functionController.historyHint')}
        </Text>
        <Loaded query={history} failedTitle={t('functionController.historyError')}>
          {({ items }) => (
            <>
              {items.length === 0 && <Text c="dimmed">{t('functionController.historyEmpty')}</Text>}
              {items.map(({ id, feature_name, before_status, after_status, actor_name, occurred_at }) => (
                <Card key={id} padding="sm">
                  <b>{feature_name}</b>
                  <span>
                    {word(before_status)} → {word(after_status)}
                  </span>
                  <Text size="sm" c="dimmed">
                    {t('functionController.changedBy', { name: actor_name })}
                  </Text>
                  <Text size="sm" c="dimmed">
                    <bdi>{formatTimestamp(occurred_at, i18n.language)}</bdi>
                  </Text>
                </Card>
              ))}
            </>
          )}
        </Loaded>
      </Stack>
    </SideDrawer>
  );
}
