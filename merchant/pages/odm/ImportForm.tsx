import { Textarea, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { PageCard } from '../../../common/office/PageCard';
import { outboundChanges } from '../../api/inbox/odm';

const NAME = 'Import';
const START = { name: NAME, csv: 'phone,name\n' };

export function ImportForm({ onImported }: { onImported: (listId: number) => void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: START,
    change: outboundChanges.importList,
    input: (_, { name, csv }) => ({ name: name.trim() || NAME, csv }),
    onSaved: ({ id }) => onImported(id),
  });
  return (
    <PageCard title={t('odm.import')}>
      <FormFrame isLong form={form} isIncomplete={!form.values.csv.trim()} saveText={t('odm.importBtn')}>
        <TextInput dir="auto" label={t('odm.listName')} {...form.field('name')} />
        <Textarea
          autosize
          minRows={5}
          maxRows={14}
          dir="ltr"
          label={t('odm.csv')}
          styles={{ input: { fontFamily: 'monospace' } }}
          {...form.field('csv')}
        />
      </FormFrame>
    </PageCard>
  );
}
