import { Button, Card, Select, Stack, Text } from '@mantine/core';
import IconUpload from '@tabler/icons-react/icons/IconUpload';
import { PageHead } from '../../../common/office/PageHead';
import { ListBar } from '../../../common/office/table/ListBar';
import { ListTable } from '../../../common/office/table/ListTable';
import { SearchField } from '../../../common/office/table/SearchField';
import { useColumns } from '../../../common/office/table/useColumns';
import { useListAddress } from '../../../common/office/table/useListAddress';
import { useWholeList } from '../../../common/office/table/useWholeList';
import { useDialogFor } from '../../../common/office/useDialogFor';
import {
  ATTACHMENT_ENTITY_OPTIONS,
  attachmentChanges,
  attachmentQueries,
} from '../../api/administration/attachments';
import { useTranslation } from '../../frame/useTranslation';
import { MainActions } from '../../shared/MainActions';
import { RowChange } from '../../shared/RowChange';
import { useRowChange } from '../../shared/useRowChange';
import { DOCUMENT_COLUMNS, documentName } from './documentColumns';
import { UploadDialog } from './UploadDialog';

const START = { entity_type: '', entity_id: '', ordering: '', page_size: 50 };

/** All files that are attached to the company's documents. */
export default function DocumentsPage() {
  const { t } = useTranslation();
  const uploading = useDialogFor<null>();
  const address = useListAddress(START);
  const columns = useColumns('documents', DOCUMENT_COLUMNS);
  const { entity_type, entity_id } = address.filter;
  const list = useWholeList(
    address,
    attachmentQueries.list({ entity_type, entity_id: entity_id ? Number(entity_id) : null }),
  );
  const deactivating = useRowChange(attachmentChanges.deactivateAttachment);
  const idField = address.field('entity_id');
  return (
    <Stack>
      <PageHead title={t('dms.page.title')} note={t('dms.page.description')}>
        <MainActions>
          <Button
            variant="filled"
            leftSection={<IconUpload size={16} stroke={1.6} />}
            onClick={() => uploading.open(null)}
          >
            {t('dms.buttons.upload')}
          </Button>
        </MainActions>
      </PageHead>
      <Card padding={0}>
        <ListBar list={list}>
          <Select
            label={t('common.field.type')}
            data={ATTACHMENT_ENTITY_OPTIONS}
            {...address.field('entity_type')}
          />
          <SearchField
            label={t('dms.filters.entityId')}
            inputMode="numeric"
            leftSection={null}
            {...idField}
            // Document ids are integers.
            onChange={(text) => idField.onChange(text.replace(/\D/g, ''))}
          />
        </ListBar>
        <RowChange value={deactivating}>
          <ListTable
            list={list}
            columns={columns}
            rowName={documentName}
            texts={{ many: t('dms.many'), empty: t('dms.emptyTitle'), failed: t('dms.errorTitle') }}
            emptyAction={<Text c="dimmed">{t('dms.emptyDescription')}</Text>}
          />
        </RowChange>
      </Card>
      <Text c="dimmed">
        <bdi>{t('dms.count', { count: list.state === 'ready' ? list.total : 0 })}</bdi>
      </Text>
      <UploadDialog key={uploading.key} opened={uploading.opened} onClose={uploading.onClose} />
    </Stack>
  );
}
