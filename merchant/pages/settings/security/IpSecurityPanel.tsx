import { Alert, Badge, Button, Card, Group, Stack, Text, TextInput, Title } from '@mantine/core';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { Ltr } from '../../../../common/office/Ltr';
import { QueryErrorAlert } from '../../../../common/office/QueryErrorAlert';
import { blockIp, type IpActivity, listIpActivity, unblockIp } from '../../../api/account';
import { ipDetails } from './ipDetails';
import { SettingsRow } from './SettingsRow';

const IPS_KEY = ['security', 'ips'];

/** The addresses that order suspiciously often, and those that may not order at all. */
export function IpSecurityPanel() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [ip, setIp] = useState('');
  const [reason, setReason] = useState('');
  const [failure, setFailure] = useState<string | null>(null);

  const list = useQuery({ queryKey: IPS_KEY, queryFn: listIpActivity });
  const addresses = list.data?.ips ?? [];
  const refresh = () => {
    setFailure(null);
    return queryClient.invalidateQueries({ queryKey: IPS_KEY });
  };
  const onError = (error: unknown) => setFailure(errorText(error));
  const block = useMutation({
    mutationFn: (entry: { ip: string; reason?: string }) => blockIp(entry.ip, entry.reason),
    onSuccess: () => {
      setIp('');
      setReason('');
      return refresh();
    },
    onError,
  });
  const unblock = useMutation({ mutationFn: unblockIp, onSuccess: refresh, onError });

  function submit(event: FormEvent) {
    event.preventDefault();
    block.mutate({ ip: ip.trim(), ...(reason.trim() && { reason: reason.trim() }) });
  }

  return (
    <Card>
      <Title order={2} size="h3">
        {t('auth.ipSecurityTitle')}
      </Title>
      <Text size="sm" c="dimmed" mb="sm">
        {t('auth.ipSecurityHint')}
      </Text>
      <Stack gap="sm">
        {failure && <Alert color="red">{failure}</Alert>}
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
        {list.error && <QueryErrorAlert error={list.error} />}
        {addresses.length === 0 && !list.isPending && <Text c="dimmed">{t('auth.ipSecurityEmpty')}</Text>}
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
                <Button loading={unblock.isPending} onClick={() => unblock.mutate(address.ip)}>
                  {t('auth.ipUnblock')}
                </Button>
              ) : (
                <Button
                  variant="light"
                  color="red"
                  loading={block.isPending}
                  onClick={() => block.mutate({ ip: address.ip })}
                >
                  {t('auth.ipBlock')}
                </Button>
              )}
            </SettingsRow>
          ))}
        </Stack>
      </Stack>
    </Card>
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
