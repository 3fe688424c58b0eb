import { Alert, Button, Group, Modal, Stack, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { showSuccessToast } from '../../../../common/office/toasts';
import type { BrandInfo } from '../../../api/print/printTemplates';
import { useAuthStore } from '../../../frame/session';
import { readBrandProfile, writeBrandProfile } from '../brandProfile';
import { PictureUpload } from './PictureUpload';

interface BrandDialogProps {
  opened: boolean;
  onClose(): void;
  brand: Partial<BrandInfo>;
  onChange(changes: Partial<BrandInfo>): void;
}

const DETAILS = [
  { name: 'businessName', label: 'settings.designer.brandName' },
  { name: 'businessAddress', label: 'settings.designer.brandAddress' },
  { name: 'businessPhone', label: 'settings.designer.brandPhone', type: 'tel' },
  { name: 'businessEmail', label: 'settings.designer.brandEmail', type: 'email' },
  { name: 'businessWebsite', label: 'settings.designer.brandWebsite', type: 'url' },
] as const;

const NOTHING: BrandInfo = {
  businessName: '',
  businessAddress: '',
  businessPhone: '',
  businessEmail: '',
  businessWebsite: '',
  logoUrl: '',
};

/** The business as a template prints it. A profile in this browser carries it from one template to the next. */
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
              writeBrandProfile(tenantId, { ...NOTHING, ...brand });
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
        {DETAILS.map(({ name, label, ...input }) => (
          <TextInput
            key={name}
            label={t(label)}
            value={brand[name] ?? ''}
            onChange={(event) => onChange({ [name]: event.currentTarget.value })}
            {...input}
          />
        ))}
      </Stack>
    </Modal>
  );
}
