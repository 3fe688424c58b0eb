import { Badge } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../common/office/Ltr';
import { outboundQueries } from '../../api/inbox/odm';
import { OpenableList, type OpenRow } from '../../shared/table/OpenableList';

export function OutboundLists(open: OpenRow) {
  const { t } = useTranslation();
  return (
    <OpenableList
      {...open}
      title={t('odm.lists')}
      query={useQuery(outboundQueries.lists())}
      openText={t('odm.open')}
      highlightOnHover
      minWidth={560}
      maxHeight={420}
      empty={t('odm.emptyLists')}
      columns={[
        { head: t('odm.id'), phone: [3, 'start', 'named'], cell: ({ id }) => <Ltr>{id}</Ltr> },
        {
          head: t('odm.listName'),
          phone: [1, 'start'],
          cell: ({ name }) => (
            <b>
              <bdi>{name}</bdi>
            </b>
          ),
        },
        {
          head: t('odm.rows'),
          end: true,
          phone: [2, 'start', 'named'],
          cell: ({ row_count }) => <Ltr>{row_count}</Ltr>,
        },
        {
          head: t('odm.badRows'),
          end: true,
          phone: [2, 'next', 'named'],
          cell: ({ bad_row_count }) => <Ltr>{bad_row_count}</Ltr>,
        },
        { head: t('odm.status'), phone: [1, 'end'], cell: ({ status }) => <Badge>{status}</Badge> },
      ]}
    />
  );
}
