import { Anchor } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../../common/office/Ltr';
import type { ContactImportResult } from '../../../../api/sales/contacts';
import { LongTable } from '../../../../shared/table/LongTable';

/** Rows of the file that were not imported, with the reason. */
export function ImportErrors({ errors }: Pick<ContactImportResult, 'errors'>) {
  const { t } = useTranslation();
  return (
    <LongTable
      minWidth={520}
      columns={[
        { head: t('contacts.bulkRow'), phone: [1, 'start', 'named'], cell: ({ row }) => row, width: 64 },
        {
          head: t('contacts.phone'),
          phone: [1, 'end'],
          cell: ({ phone }) => (phone ? <Ltr>{phone}</Ltr> : '—'),
          width: 150,
        },
        {
          head: t('common.error'),
          phone: [2, 'start'],
          cell: ({ error, existing_contact_id: id }) =>
            error === 'duplicate_contact' && id ? (
              <Anchor component={Link} to={`/contacts/${id}`} inherit>
                {t('contacts.duplicate', { id })}
              </Anchor>
            ) : (
              error
            ),
        },
      ]}
      rows={errors}
    />
  );
}
