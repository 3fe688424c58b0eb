import { Badge, Button, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { odmResultColor, outboundQueries } from '../../api/inbox/odm';
import { ScrollIntoView } from '../../shared/ScrollIntoView';
import { LongTable } from '../../shared/table/LongTable';

/** Members of a call list, and which of them may be called. */
export function ListMembers({ id: listId }: { id: number }) {
  const { t } = useTranslation();
  const list = useQuery({ ...outboundQueries.list(listId), placeholderData: keepPreviousData });
  return (
    <Loaded query={list}>
      {({ id, name, row_count: rows, bad_row_count: bad, members = [] }) => (
        <ScrollIntoView id={id}>
          <PageCard title={t('odm.membersOf', { id, name })}>
            <Text size="sm" c="dimmed" mb="sm">
              {t('odm.memberSummary', { rows, bad })}
            </Text>
            <LongTable
              key={id}
              highlightOnHover
              minWidth={680}
              maxHeight={480}
              rows={members}
              columns={[
                {
                  head: t('odm.memberId'),
                  phone: [2, 'start', 'named'],
                  cell: (member) => <Ltr>{member.id}</Ltr>,
                },
                { head: t('odm.phone'), phone: [1, 'start'], cell: ({ phone }) => <Ltr>{phone}</Ltr> },
                {
                  head: t('odm.fullName'),
                  phone: [1, 'next'],
                  cell: ({ full_name }) => <bdi>{full_name ?? '—'}</bdi>,
                },
                {
                  head: t('odm.validation'),
                  phone: [1, 'end'],
                  cell: ({ validation_status: status }) => (
                    <Badge color={odmResultColor(status)}>{status}</Badge>
                  ),
                },
                {
                  head: t('odm.orderId'),
                  phone: [2, 'next', 'named'],
                  cell: ({ order_id }) => <Ltr>{order_id ?? '—'}</Ltr>,
                },
                {
                  head: '',
                  phone: [2, 'end'],
                  end: true,
                  cell: (member) =>
                    member.validation_status === 'ok' && (
                      <Button size="compact-sm" component={Link} to={`/dialer?list_member_id=${member.id}`}>
                        {t('odm.dial')}
                      </Button>
                    ),
                },
              ]}
            />
          </PageCard>
        </ScrollIntoView>
      )}
    </Loaded>
  );
}
