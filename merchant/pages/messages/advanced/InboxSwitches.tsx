import { Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import type { Change } from '../../../../common/office/calls/defineChange';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { StoredSwitch } from '../../../../common/office/form/StoredSwitch';
import { PageCard } from '../../../../common/office/PageCard';
import { toastFailure } from '../../../../common/office/toasts';
import { inboxSwitches } from '../../../api/inbox/conversations';
import { companyProfileQuery } from '../../../api/settings/company';

export function InboxSwitches() {
  const { t } = useTranslation();
  const profile = useQuery(companyProfileQuery());
  return (
    <PageCard>
      <Loaded query={profile}>
        {({ order_from_chat_enabled = true, orderless_messaging_enabled = false }) => (
          <Stack>
            <InboxSwitch
              change={inboxSwitches.orderFromChat}
              checked={order_from_chat_enabled}
              label={t('inbox.orderFromChat')}
            />
            <InboxSwitch
              change={inboxSwitches.orderlessMessaging}
              checked={orderless_messaging_enabled}
              label={t('inbox.orderlessMessaging')}
              description={t('inbox.orderlessHint')}
            />
          </Stack>
        )}
      </Loaded>
    </PageCard>
  );
}

interface InboxSwitchProps {
  change: Change<boolean, unknown>;
  checked: boolean;
  label: string;
  description?: string;
}

function InboxSwitch({ change, ...field }: InboxSwitchProps) {
  const { press, shown } = useChange(change, { onFailure: toastFailure });
  return <StoredSwitch {...field} isPending={shown !== undefined} onPress={press} />;
}
