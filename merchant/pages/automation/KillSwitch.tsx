import { Card, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { StoredSwitch } from '../../../common/office/form/StoredSwitch';
import { automationChanges, automationQueries } from '../../api/inbox/automation';
import { useAuthStore } from '../../frame/session';

export function KillSwitch() {
  const { t } = useTranslation();
  const state = useQuery(automationQueries.killSwitch());
  const change = useChange(automationChanges.switchKill);
  const canChange = useAuthStore(({ permissions }) => permissions.has('feature.order_workflow_columns'));
  return (
    <Card
      component="section"
      p={{ base: 16, xs: 20 }}
      bg={state.data?.kill_switch ? 'var(--mantine-color-red-light)' : undefined}
    >
      <Stack gap="xs">
        <Title order={2} size="h3">
          {t('automation.killSwitch')}
        </Title>
        <Text size="sm">{t('automation.killSwitchHint')}</Text>
        {/* Not rendered until loaded, or it would be shown as off. */}
        <Loaded query={state}>
          {({ kill_switch: isOn, max_runs_per_order: count }) => (
            <>
              <StoredSwitch
                color="red"
                checked={isOn}
                label={t(isOn ? 'automation.killSwitchOn' : 'automation.killSwitchOff')}
                disabled={!canChange}
                isPending={change.shown !== undefined}
                onPress={change.press}
              />
              {count !== null && <Text size="sm">{t('automation.maxRunsPerOrder', { count })}</Text>}
            </>
          )}
        </Loaded>
        <FailureAlert error={change.error} />
      </Stack>
    </Card>
  );
}
