import { Badge, Button, Group, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import { useScrolledNear } from '../../../../common/office/useScrolledNear';
import { type PartyRole, partyQueries, type RegisteredParty } from '../../../api/parties';
import { t, useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { PartyAvatar } from '../../../shared/parties/PartyAvatar';
import { RowButton } from '../../../shared/RowChange';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';
import { partyRoleLabel } from '../shared/partyRoles';

const ROLE_COLORS: Record<PartyRole, string> = {
  customer: 'brand',
  vendor: 'orange',
  employee: 'teal',
  owner: 'red',
  lender: 'violet',
};

const markColor = ({ credit_hold, isOverdue, active }: RegisteredParty) =>
  credit_hold ? 'red' : isOverdue ? 'orange' : active ? 'blue' : 'gray';

function Name({ party }: { party: RegisteredParty }) {
  const { t } = useTranslation();
  // The service only returns single wallets, so they are loaded when their row becomes visible.
  const { isReached, ref } = useScrolledNear();
  const wallet = useQuery({ ...partyQueries.wallet(party.id), enabled: isReached });
  return (
    <Group ref={ref} gap="sm" wrap="nowrap" align="flex-start">
      <RowMark color={markColor(party)} />
      <PartyAvatar name={party.name} color={markColor(party)} />
      <Group gap="4px 8px" mih={32}>
        <Text fw={600} dir="auto">
          {party.name}
        </Text>
        {!party.active && <StatusBadge status="archived" label={t('party.status.archived')} />}
        {(party.isOverdue || wallet.data?.red_badge) && (
          <StatusBadge status="overdue" label={t('party.status.overdue')} />
        )}
        {party.credit_hold && <StatusBadge status="on_hold" label={t('party.status.onHold')} />}
      </Group>
    </Group>
  );
}

function Roles({ roles }: RegisteredParty) {
  const { t } = useTranslation();
  if (roles.length === 0) return <StatusBadge status="warning" label={t('party.status.noRoles')} />;
  return (
    <Group gap={4}>
      {roles.map((role) => (
        <Badge key={role} color={ROLE_COLORS[role] ?? 'gray'}>
          {partyRoleLabel(role)}
        </Badge>
      ))}
    </Group>
  );
}

/** The wallet is loaded by `Name` in the same row. */
function WalletBalance({ id }: { id: number }) {
  const { data, isPending } = useQuery({ ...partyQueries.wallet(id), enabled: false });
  if (!data) return isPending ? '…' : '—';
  return (
    <b>
      <MoneyText value={data.balance} suffix="BDT" showSign />
    </b>
  );
}

function Actions({ party }: { party: RegisteredParty }) {
  const { t } = useTranslation();
  return (
    <Group gap={4} justify="flex-end">
      {!party.active && (
        <RowButton id={party.id} rowName={party.name}>
          {t('party.table.restore')}
        </RowButton>
      )}
      <Button
        component={Link}
        to={`/parties/${party.id}`}
        size="xs"
        aria-label={`${t('party.table.details')}: ${party.name}`}
      >
        {t('party.table.details')}
      </Button>
    </Group>
  );
}

export const PARTY_COLUMNS: ListColumn<RegisteredParty>[] = [
  {
    key: 'name',
    label: () => t('common.field.name'),
    width: 260,
    stays: 'start',
    phone: [1, 'start'],
    cell: (party) => <Name party={party} />,
  },
  {
    key: 'roles',
    label: () => t('common.field.type'),
    width: 150,
    phone: [2, 'start'],
    cell: (party) => <Roles {...party} />,
  },
  {
    key: 'phone',
    label: () => t('common.field.phone'),
    width: 120,
    phone: [3, 'start'],
    cell: ({ phone }) => (phone ? <Ltr>{phone}</Ltr> : '—'),
  },
  {
    key: 'email',
    label: () => t('common.field.email'),
    width: 170,
    cell: ({ email }) => (
      <Text truncate title={email ?? undefined}>
        <Ltr>{email || '—'}</Ltr>
      </Text>
    ),
  },
  {
    key: 'wallet',
    label: () => t('party.table.walletBalance'),
    width: 150,
    end: true,
    phone: [1, 'end'],
    cell: ({ id }) => <WalletBalance id={id} />,
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 170,
    end: true,
    holdsControls: true,
    phone: [2, 'end'],
    cell: (party) => <Actions party={party} />,
  },
];
