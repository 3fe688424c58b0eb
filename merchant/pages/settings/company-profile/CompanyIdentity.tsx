import { Avatar, Badge, Button, FileButton, Group, Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { companyChanges, companyInitials, type TenantCompanyProfile } from '../../../api/settings/company';
import { resolveMediaUrl } from '../../../frame/client';
import { useMe } from '../../../shared/useMe';

const PICTURE_TYPES = 'image/png,image/jpeg,image/webp';

interface CompanyIdentityProps {
  company: TenantCompanyProfile;
  /** The name in the form, shown while none is stored. */
  typedName: string;
}

/** Logo, name and status as customers see them. */
export function CompanyIdentity({ company, typedName }: CompanyIdentityProps) {
  const { t } = useTranslation();
  const { data: me } = useMe();
  const name = company.name?.trim() || typedName.trim() || me?.company_name || '—';
  const logo = resolveMediaUrl(company.logo_url);
  const upload = useChange(companyChanges.uploadLogo, {
    onDone: () => showSuccessToast(t('settings.companyProfile.saved')),
  });

  return (
    <PageCard>
      <Stack gap="xs">
        <Group justify="space-between">
          <Group wrap="nowrap">
            <Avatar size={72} radius={12} color="teal" variant="filled" src={logo} alt={name}>
              {companyInitials(name)}
            </Avatar>
            <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
              <Title order={2} dir="auto">
                {name}
              </Title>
              <Badge color={company.active ? 'teal' : 'gray'}>
                {t(company.active ? 'settings.companyProfile.active' : 'settings.companyProfile.inactive')}
              </Badge>
            </div>
          </Group>
          <FileButton accept={PICTURE_TYPES} onChange={(file) => file && upload.press(file)}>
            {(button) => (
              <Button {...button} loading={upload.isPending}>
                {t(logo ? 'settings.companyProfile.logoChange' : 'settings.companyProfile.logoUpload')}
              </Button>
            )}
          </FileButton>
        </Group>
        <Text size="xs" c="dimmed" ta={{ base: 'start', sm: 'end' }}>
          {t('settings.companyProfile.logoHint')}
        </Text>
        <FailureAlert error={upload.error} />
      </Stack>
    </PageCard>
  );
}
