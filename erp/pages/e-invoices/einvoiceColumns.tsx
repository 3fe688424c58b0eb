import { Group, Text } from '@mantine/core';
import { createContext, use } from 'react';
import { Ltr } from '../../../common/office/Ltr';
import type { ListColumn } from '../../../common/office/table/list';
import type { EInvoiceDocument } from '../../api/sales/einvoices';
import { t, useTranslation } from '../../frame/useTranslation';
import { NamedButton } from '../../shared/NamedButton';
import { StatusBadge } from '../../shared/StatusBadge';
import { isClearable } from './filterEInvoices';

export const OpenDocument = createContext<(document: EInvoiceDocument, isToClear: boolean) => void>(
  () => undefined,
);

function Actions({ document }: { document: EInvoiceDocument }) {
  const { t } = useTranslation();
  const open = use(OpenDocument);
  const name = `#${document.id}`;
  return (
    <Group gap={4} wrap="nowrap" justify="flex-end">
      <NamedButton variant="subtle" about={name} onClick={() => open(document, false)}>
        {t('common.actions.view')}
      </NamedButton>
      {isClearable(document) && (
        <NamedButton about={name} onClick={() => open(document, true)}>
          {t('ein.actions.clear')}
        </NamedButton>
      )}
    </Group>
  );
}

export const EINVOICE_COLUMNS: ListColumn<EInvoiceDocument>[] = [
  {
    key: 'id',
    label: () => t('common.field.id'),
    width: 80,
    phone: [1, 'start'],
    cell: ({ id }) => (
      <Text fw={600}>
        <Ltr>{`#${id}`}</Ltr>
      </Text>
    ),
  },
  {
    key: 'invoice_id',
    label: () => t('common.field.invoice'),
    width: 90,
    phone: [2, 'start'],
    cell: ({ invoice_id }) => (
      <>
        <Text span hiddenFrom="xs">
          {t('common.field.invoice')}{' '}
        </Text>
        <Ltr>{invoice_id ?? '—'}</Ltr>
      </>
    ),
  },
  { key: 'adapter', label: () => t('ein.adapter'), width: 110 },
  { key: 'format', label: () => t('ein.format'), width: 110 },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 120,
    phone: [1, 'end'],
    cell: ({ status }) => <StatusBadge status={status} />,
  },
  {
    key: 'external_ref',
    label: () => t('ein.externalRef'),
    width: 200,
    phone: [3, 'start'],
    cell: ({ external_ref }) => (external_ref ? <Ltr>{external_ref}</Ltr> : <Text visibleFrom="xs">—</Text>),
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 200,
    end: true,
    holdsControls: true,
    phone: [2, 'end'],
    cell: (document) => <Actions document={document} />,
  },
];
