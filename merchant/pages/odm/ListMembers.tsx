import { Badge, Button, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { odmResultColor, outboundQueries } from '../../api/inbox/calling';
import { Revealed } from '../../shared/Revealed';
import { LongTable } from '../../shared/table/LongTable';

/** The people of a list, and which of them may be called. */
export function ListMembers({ id: listId }: { id: number }) {
  const { t } = useTranslation();
  const list = useQuery({ ...outboundQueries.list(listId), placeholderData: keepPreviousData });
  return (
    <Loaded query={list}>
      {({ id, name, row_count: rows, bad_row_count: bad, members = [] }) => (
        <Revealed id={id}>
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
                { head: t('odm.memberId'), cell: (member) => <Ltr>{member.id}</Ltr> },
                { head: t('odm.phone'), cell: ({ phone }) => <Ltr>{phone}</Ltr> },
                { head: t('odm.fullName'), cell: ({ full_name }) => <bdi>{full_name ?? '—'}</bdi> },
                {
                  head: t('odm.validation'),
                  cell: ({ validation_status: status }) => (
                    <Badge color={odmResultColor(status)}>{status}</Badge>
                  ),
                },
                { head: t('odm.orderId'), cell: ({ order_id }) => <Ltr>{order_id ?? '—'}</Ltr> },
                {
                  head: '',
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
        </Revealed>
      )}
    </Loaded>
  );
}
