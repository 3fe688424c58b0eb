import { Button, FileButton, Group, Select, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { getChoices } from '../../../../common/office/form/getChoices';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Company, companyChanges, companyQueries } from '../../../api/administration/companies';
import { useTranslation } from '../../../frame/useTranslation';
import { CompanyAvatar } from '../../../shared/companies/CompanyAvatar';

interface CompanyHeadProps {
  company: Company;
  canManage: boolean;
  onChoose(id: number): void;
}

export function CompanyHead({ company, canManage, onChoose }: CompanyHeadProps) {
  const { t } = useTranslation();
  const companies = getChoices(useQuery(companyQueries.all()));
  const upload = useChange(companyChanges.uploadCompanyLogo, {
    onDone: () => showSuccessToast(t('settings.company.saved')),
  });

  return (
    <PageCard>
      <Group justify="space-between" align="flex-start" data-page-head>
        <Group wrap="nowrap">
          <CompanyAvatar company={company} size={84} />
          <div>
            <Title order={1}>
              <bdi>{company.name}</bdi>
            </Title>
            <Text size="sm" c={company.active ? 'dimmed' : 'red'}>
              {t(company.active ? 'settings.company.active' : 'settings.company.inactiveLabel')}
            </Text>
            {canManage ? (
              <FileButton
                accept="image/*"
                onChange={(file) => file && upload.press({ id: company.id, file })}
              >
                {(props) => (
                  <Button {...props} size="xs" mt="xs" loading={upload.isPending}>
                    {t('settings.company.uploadLogo')}
                  </Button>
                )}
              </FileButton>
            ) : (
              <Text size="sm" c="dimmed" mt="xs">
                {t('settings.company.readOnly')}
              </Text>
            )}
          </div>
        </Group>
        <Select
          w={300}
          maw="100%"
          label={t('settings.company.editingCompany')}
          data={companies.all.map(({ id, name, active }) => ({
            value: String(id),
            label: active ? name : `${name} — ${t('settings.company.inactiveLabel')}`,
          }))}
          value={String(company.id)}
          onChange={(id) => id && onChoose(Number(id))}
          {...companies.field}
        />
      </Group>
      <FailureAlert title={t('settings.company.saveFailed')} error={upload.error} />
    </PageCard>
  );
}
