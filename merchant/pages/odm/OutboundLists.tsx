import { Badge, Button } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { outboundQueries } from '../../api/calling';
import { LongTable } from '../../shared/table/LongTable';

export function OutboundLists({ openId, onOpen }: { openId: number | null; onOpen: (id: number) => void }) {
  const { t } = useTranslation();
  const lists = useQuery(outboundQueries.lists());
  return (
    <PageCard title={t('odm.lists')}>
      <Loaded query={lists}>
        {(rows) => (
          <LongTable
            highlightOnHover
            minWidth={560}
            maxHeight={420}
            rows={rows}
            emptyText={t('odm.emptyLists')}
            columns={[
              { head: t('odm.id'), cell: ({ id }) => <Ltr>{id}</Ltr> },
              {
                head: t('odm.listName'),
                cell: ({ name }) => (
                  <b>
                    <bdi>{name}</bdi>
                  </b>
                ),
              },
              { head: t('odm.rows'), end: true, cell: ({ row_count }) => <Ltr>{row_count}</Ltr> },
              { head: t('odm.badRows'), end: true, cell: ({ bad_row_count }) => <Ltr>{bad_row_count}</Ltr> },
              { head: t('odm.status'), cell: ({ status }) => <Badge>{status}</Badge> },
              {
                head: '',
                end: true,
                cell: ({ id }) => (
                  <Button
                    size="compact-sm"
                    variant={id === openId ? 'light' : 'default'}
                    onClick={() => onOpen(id)}
                  >
                    {t('odm.open')}
                  </Button>
                ),
              },
            ]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
