import { Badge, Button, Group, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type IpActivity, ipActivityQuery, ipChanges } from '../../../api/account';
import { ipDetails } from './ipDetails';
import { SettingsRow } from './SettingsRow';

/** IP addresses with suspiciously many orders, and blocked ones. */
export function IpSecurityPanel() {
  const { t } = useTranslation();
  const [ip, setIp] = useState('');
  const [reason, setReason] = useState('');

  const list = useQuery(ipActivityQuery());
  const block = useChange(ipChanges.block, {
    onDone() {
      setIp('');
      setReason('');
    },
  });
  const unblock = useChange(ipChanges.unblock);

  function submit(event: FormEvent) {
    event.preventDefault();
    block.press({ ip: ip.trim(), reason: reason.trim() || undefined });
  }

  return (
    <PageCard title={t('auth.ipSecurityTitle')}>
      <Text size="sm" c="dimmed" mb="sm">
        {t('auth.ipSecurityHint')}
      </Text>
      <Stack gap="sm">
        <form onSubmit={submit}>
          <Group align="flex-end" gap="sm">
            <TextInput
              label={t('auth.ipBlockNew')}
              placeholder={t('auth.ipBlockPlaceholder')}
              value={ip}
              onChange={(event) => setIp(event.currentTarget.value)}
              flex="1 1 200px"
            />
            <TextInput
              aria-label={t('auth.ipReasonPlaceholder')}
              placeholder={t('auth.ipReasonPlaceholder')}
              value={reason}
              onChange={(event) => setReason(event.currentTarget.value)}
              flex="3 1 200px"
            />
            <Button type="submit" disabled={!ip.trim()} loading={block.isPending}>
              {t('auth.ipBlock')}
            </Button>
          </Group>
        </form>
        <Loaded query={list}>
          {({ ips: addresses = [] }) =>
            addresses.length === 0 ? (
              <Text c="dimmed">{t('auth.ipSecurityEmpty')}</Text>
            ) : (
              <Stack gap="xs" role="list" aria-label={t('auth.ipSecurityTitle')}>
                {addresses.map((address) => (
                  <SettingsRow
                    key={address.ip}
                    truncate
                    title={<Address address={address} />}
                    detail={ipDetails(address, {
                      orders: t('auth.ipOrders24h'),
                      orderBurst: t('auth.ipEventOrderBurst'),
                      blockedAttempt: t('auth.ipEventBlockedAttempt'),
                    })}
                  >
                    {address.platform_blocked ? null : address.blocked ? (
                      <Button loading={unblock.isPending} onClick={() => unblock.press(address.ip)}>
                        {t('auth.ipUnblock')}
                      </Button>
                    ) : (
                      <Button
                        variant="light"
                        color="red"
                        loading={block.isPending}
                        onClick={() => block.press({ ip: address.ip })}
                      >
                        {t('auth.ipBlock')}
                      </Button>
                    )}
                  </SettingsRow>
                ))}
              </Stack>
            )
          }
        </Loaded>
      </Stack>
      <FailureAlert error={block.error ?? unblock.error} />
    </PageCard>
  );
}

function Address({ address }: { address: IpActivity }) {
  const { t } = useTranslation();
  return (
    <Group gap="xs">
      <Text span ff="monospace" fw={600}>
        <Ltr>{address.ip}</Ltr>
      </Text>
      {address.platform_blocked ? (
        <Badge color="violet">{t('auth.ipPlatformBlocked')}</Badge>
      ) : (
        address.blocked && <Badge color="red">{t('auth.ipBlocked')}</Badge>
      )}
    </Group>
  );
}
