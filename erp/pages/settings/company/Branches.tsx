import { Group, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { FormFailure, FormFrame } from '../../../../common/office/form/FormFrame';
import { StoredSwitch } from '../../../../common/office/form/StoredSwitch';
import { SubmitButton } from '../../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { companyChanges, companyQueries } from '../../../api/administration/companies';
import { useTranslation } from '../../../frame/useTranslation';

export function Branches({ companyId, canManage }: { companyId: number; canManage: boolean }) {
  const { t } = useTranslation();
  const branches = useQuery(companyQueries.branches(companyId, false));
  const update = useChange(companyChanges.updateBranch);
  return (
    <PageCard title={t('settings.company.branches')}>
      <Text size="sm" c="dimmed" mb="sm">
        {t('settings.company.branchesDesc')}
      </Text>
      <Loaded query={branches}>
        {(rows) => (
          <DataTable
            minWidth={360}
            empty={t('settings.company.noBranches')}
            rows={rows}
            columns={[
              {
                head: t('settings.company.branchCode'),
                phone: [2, 'start'],
                cell: ({ code }) => <Ltr>{code}</Ltr>,
              },
              {
                head: t('settings.company.branchName'),
                phone: [1, 'start'],
                cell: ({ name }) => <bdi>{name}</bdi>,
              },
              {
                head: t('settings.company.active'),
                phone: [1, 'end'],
                end: true,
                cell: ({ id, name, active }) => (
                  <StoredSwitch
                    aria-label={name}
                    checked={active}
                    isPending={update.shown?.id === id}
                    isBlocked={!canManage || update.shown !== undefined}
                    onPress={(next) => update.press({ id, active: next })}
                  />
                ),
              },
            ]}
          />
        )}
      </Loaded>
      <FailureAlert title={t('settings.company.saveFailed')} error={update.error} />
      {canManage && <NewBranch companyId={companyId} />}
    </PageCard>
  );
}

const NEW_BRANCH = { name: '', code: '' };

function NewBranch({ companyId }: { companyId: number }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW_BRANCH,
    change: companyChanges.createBranch,
    keepForNext: [],
    input: (_, { name, code }) => ({ companyId, name: name.trim(), code: code.trim() }),
  });
  const isIncomplete = Object.values(form.values).some((text) => !text.trim());
  return (
    <FormFrame isBare form={form} isIncomplete={isIncomplete}>
      <Stack gap="sm" mt="md">
        <Group data-ends-level align="flex-end" gap="sm">
          <TextInput flex="1 1 200px" label={t('settings.company.branchName')} {...form.field('name')} />
          <TextInput
            flex="1 1 120px"
            dir="ltr"
            label={t('settings.company.branchCode')}
            {...form.field('code')}
          />
          <SubmitButton variant="default">{t('settings.company.addBranch')}</SubmitButton>
        </Group>
        <FormFailure title={t('settings.company.saveFailed')} form={form} />
      </Stack>
    </FormFrame>
  );
}
