import { Alert, Button, Group, Modal, Stack, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { showSuccessToast } from '../../../../../common/office/toasts';
import type { BrandInfo } from '../../../../api/print/printTemplates';
import { useAuthStore } from '../../../../frame/session';
import { BusinessFields } from '../../../../shared/print/BusinessFields';
import { PictureUpload } from '../shared/PictureUpload';
import { readBrandProfile, writeBrandProfile } from './brandProfile';

interface BrandDialogProps {
  opened: boolean;
  onClose(): void;
  brand: Partial<BrandInfo>;
  onChange(changes: Partial<BrandInfo>): void;
}

const LABELS = {
  businessName: 'settings.designer.brandName',
  businessAddress: 'settings.designer.brandAddress',
  businessPhone: 'settings.designer.brandPhone',
  businessEmail: 'settings.designer.brandEmail',
  businessWebsite: 'settings.designer.brandWebsite',
} as const;

/** The company details on a template. They can be saved in this browser, for use in other templates. */
export function BrandDialog({ opened, onClose, brand, onChange }: BrandDialogProps) {
  const { t } = useTranslation();
  const tenantId = useAuthStore((state) => state.claims?.tenant_id ?? 0);
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      title={t('settings.designer.brand')}
      size={560}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
    >
      <Stack gap="sm">
        <Text size="sm" c="dimmed">
          {t('settings.designer.brandHint')}
        </Text>
        <Alert color="orange">{t('settings.designer.brandLocal')}</Alert>
        <Group gap="xs">
          <Button onClick={() => onChange(readBrandProfile(tenantId))}>
            {t('settings.designer.brandLoad')}
          </Button>
          <Button
            onClick={() => {
              writeBrandProfile(tenantId, brand);
              showSuccessToast(t('settings.companyProfile.saved'));
            }}
          >
            {t('settings.designer.brandSaveProfile')}
          </Button>
        </Group>
        <TextInput
          label={t('settings.designer.brandLogo')}
          description={t('settings.designer.brandLogoHint')}
          value={brand.logoUrl ?? ''}
          onChange={(event) => onChange({ logoUrl: event.currentTarget.value })}
        />
        <PictureUpload
          label={t('settings.designer.uploadBrandLogo')}
          onUploaded={(logoUrl) => onChange({ logoUrl })}
        />
        <BusinessFields labels={LABELS} values={brand} onChange={onChange} />
      </Stack>
    </Modal>
  );
}
