import { ActionIcon, Text, Tooltip } from '@mantine/core';
import IconLink from '@tabler/icons-react/icons/IconLink';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import IconWorld from '@tabler/icons-react/icons/IconWorld';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { ExternalLink } from '../../../common/office/ExternalLink';
import { Ltr } from '../../../common/office/Ltr';
import { type DataColumn, DataTable } from '../../../common/office/table/DataTable';
import { ListMessage } from '../../../common/office/table/ListMessage';
import { toastFailure } from '../../../common/office/toasts';
import { formatMoment } from '../../../common/office/values/dates';
import { type MonitoredWebsite, websiteChanges } from '../../api/settings/websites';
import { WebsiteStatusDot } from './WebsiteStatusDot';

export function WebsiteTable({
  sites,
  canManage,
}: {
  sites: readonly MonitoredWebsite[];
  canManage: boolean;
}) {
  const { t } = useTranslation();
  const columns: DataColumn<MonitoredWebsite>[] = [
    {
      head: t('websites.colName'),
      phone: [1, 'start'],
      cell: ({ name }) => (
        <b>
          <bdi>{name}</bdi>
        </b>
      ),
    },
    {
      head: t('websites.colUrl'),
      phone: [2, 'start'],
      cell: ({ url }) => <ExternalLink address={url} />,
    },
    {
      head: t('websites.colStatus'),
      phone: [3, 'start'],
      cell: (site) => <WebsiteStatusDot site={site} />,
    },
    {
      head: t('websites.colLastChecked'),
      phone: [3, 'end'],
      cell: ({ last_checked_at }) => (
        <Text span inherit c="dimmed">
          {last_checked_at ? <Ltr>{formatMoment(last_checked_at)}</Ltr> : t('websites.never')}
        </Text>
      ),
    },
  ];
  const last: DataColumn<MonitoredWebsite> = {
    head: '',
    end: true,
    width: 48,
    phone: [1, 'end'],
    cell: ({ id, connected }) => (connected ? <FromStore /> : <RemoveButton id={id} />),
  };
  if (sites.length === 0) {
    return (
      <ListMessage kind="empty" text={t('websites.empty')} icon={<IconWorld size={20} stroke={1.6} />} />
    );
  }
  return <DataTable minWidth={640} rows={sites} columns={canManage ? [...columns, last] : columns} />;
}

function FromStore() {
  const { t } = useTranslation();
  return (
    <Tooltip label={t('websites.connectedHint')} multiline maw={260}>
      <ActionIcon variant="transparent" color="gray" aria-label={t('websites.connectedHint')}>
        <IconLink size={16} stroke={1.6} />
      </ActionIcon>
    </Tooltip>
  );
}

function RemoveButton({ id }: { id: number }) {
  const { t } = useTranslation();
  const remove = useChange(websiteChanges.remove, { onFailure: toastFailure });
  return (
    <ActionIcon
      variant="subtle"
      color="red"
      aria-label={t('websites.delete')}
      loading={remove.isPending}
      onClick={() => remove.press(id)}
    >
      <IconTrash size={16} stroke={1.6} />
    </ActionIcon>
  );
}
