import { Badge, Button, Card, Group, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { type JobCompany, listMyCompanies, requestCompanyVerification } from '../../../api/jobCompanies';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { type Loaded, useLoaded } from '../../../shared/useLoaded';
import { useQueryParameter } from '../shared/useQueryParameter';
import { CompanyJobsPanel } from './CompanyJobsPanel';
import { NewCompanyDialog } from './NewCompanyDialog';

/** Only business accounts can create companies; every account can manage those that the service lists for it. */
export function CompaniesTab() {
  const t = useTexts();
  const { suggestions } = useAuth();
  const isBusiness = Boolean(suggestions?.business_name?.trim());
  const companies = useLoaded(listMyCompanies);
  const [opened, setOpened] = useQueryParameter('company');
  const [isAdding, dialog] = useDisclosure();
  return (
    <Stack maw={860}>
      {isBusiness && (
        <Group justify="flex-end">
          <Button variant="filled" onClick={dialog.open}>
            {t('jobs.newCompany')}
          </Button>
        </Group>
      )}
      <LoadState of={companies} />
      {companies.data?.length === 0 && (
        <Card withBorder>
          <Text c="dimmed" ta="center">
            {t(isBusiness ? 'jobs.companiesEmptyBiz' : 'jobs.companiesEmpty')}
          </Text>
        </Card>
      )}
      {companies.data?.map((company) => (
        <CompanyCard
          key={company.id}
          company={company}
          isOpen={company.slug === opened}
          onToggle={() => setOpened(company.slug === opened ? null : company.slug)}
          onSettled={companies.reload}
        />
      ))}
      <NewCompanyDialog opened={isAdding} onClose={dialog.close} onSettled={companies.reload} />
    </Stack>
  );
}

interface CompanyCardProps {
  company: JobCompany;
  isOpen: boolean;
  onToggle(): void;
  onSettled: Loaded<unknown>['reload'];
}

function CompanyCard({ company, isOpen, onToggle, onSettled }: CompanyCardProps) {
  const t = useTexts();
  const { busy, failure, run } = useActions({ reload: onSettled });
  const { slug, name, location, verification_status: status } = company;
  return (
    <Card withBorder padding="md">
      <Group justify="space-between">
        <div>
          <b>{name}</b>
          <Text size="sm" c="dimmed">
            {location || '—'}
          </Text>
        </div>
        <Group gap="xs">
          <Badge size="sm" color={status === 'verified' ? 'green' : 'gray'}>
            {status}
          </Badge>
          {status === 'unverified' && (
            <Button
              variant="subtle"
              loading={busy !== null}
              onClick={() => run('verify', () => requestCompanyVerification(slug))}
            >
              {t('jobs.requestVerification')}
            </Button>
          )}
          <Button aria-expanded={isOpen} onClick={onToggle}>
            {t(isOpen ? 'jobs.hideJobs' : 'jobs.manageJobs')}
          </Button>
        </Group>
      </Group>
      <FailureAlert error={failure} />
      {isOpen && <CompanyJobsPanel slug={slug} />}
    </Card>
  );
}
