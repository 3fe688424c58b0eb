import { Badge, Table, Text } from '@mantine/core';
import IconFileInvoice from '@tabler/icons-react/icons/IconFileInvoice';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../../common/office/PageCard';
import type { TemplateCategory } from '../../../../api/print/printLayout';
import { type PrintTemplate, printTemplateQueries } from '../../../../api/print/printTemplates';
import { DeleteTemplateDialog } from './DeleteTemplateDialog';
import { TemplateRow } from './TemplateRow';
import classes from './templates.module.css';

export function SavedTemplates({ category }: { category: TemplateCategory }) {
  const { t } = useTranslation();
  const query = useQuery(printTemplateQueries.list(category));
  const [deleting, setDeleting] = useState<PrintTemplate | null>(null);
  const type = t(
    category === 'invoice' ? 'settings.printTemplatesInvoice' : 'settings.printTemplatesSticker',
  );
  const count = query.data?.length ?? 0;
  return (
    <PageCard
      title={
        <>
          {t('settings.printTemplatesListTitle')}{' '}
          {count > 0 && (
            <Badge color="gray" ms={4}>
              {count}
            </Badge>
          )}
        </>
      }
      end={
        <Text size="sm" c="dimmed">
          {t('settings.printTemplatesListHint', { type })}
        </Text>
      }
    >
      <Loaded query={query}>
        {(templates) =>
          templates.length === 0 ? <NoTemplates /> : <Templates {...{ templates, setDeleting }} />
        }
      </Loaded>
      <DeleteTemplateDialog template={deleting} onClose={() => setDeleting(null)} />
    </PageCard>
  );
}

interface TemplatesProps {
  templates: readonly PrintTemplate[];
  setDeleting(template: PrintTemplate): void;
}

function Templates({ templates, setDeleting }: TemplatesProps) {
  const { t } = useTranslation();
  return (
    <div className={classes.scroller}>
      <Table className={classes.table}>
        <Table.Thead>
          <Table.Tr>
            <Table.Th>{t('settings.printTemplatesName')}</Table.Th>
            <Table.Th>{t('settings.printTemplatesSize')}</Table.Th>
            <Table.Th>{t('settings.printTemplatesDefault')}</Table.Th>
            <Table.Th ta="end">{t('common.actions')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {templates.map((template) => (
            <TemplateRow key={template.id} template={template} onDelete={() => setDeleting(template)} />
          ))}
        </Table.Tbody>
      </Table>
    </div>
  );
}

function NoTemplates() {
  const { t } = useTranslation();
  return (
    <div className={classes.empty}>
      <span className={classes.tile}>
        <IconFileInvoice size={20} stroke={1.6} />
      </span>
      <Text fw={600}>{t('settings.printTemplatesEmpty')}</Text>
      <Text size="sm" c="dimmed">
        {t('settings.printTemplatesEmptyHint')}
      </Text>
    </div>
  );
}
