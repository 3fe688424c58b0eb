import { Avatar, Button, FileButton, Group, Modal, Stack, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { nameInitials } from '../../../common/office/values/names';
import type { Company } from './companies';

interface CompanyDialogProps {
  /** The company to edit; null to create one. */
  company: Company | null;
  onSave(company: Company): void;
  onClose(): void;
}

export function CompanyDialog({ company, onSave, onClose }: CompanyDialogProps) {
  const { t } = useTranslation();
  const [name, setName] = useState(company?.name ?? '');
  const [logo, setLogo] = useState(company?.logo_url);
  const title = t(company ? 'company.editCompany' : 'company.createCompany');
  const kind = company ? 'edit' : 'create';

  function submit(event: FormEvent) {
    event.preventDefault();
    onSave({ id: company?.id ?? Date.now(), name: name.trim(), ...(logo && { logo_url: logo }) });
  }

  return (
    <Modal opened onClose={onClose} title={title} size={420}>
      <form onSubmit={submit}>
        <Stack>
          {company && (
            <Group>
              <Avatar src={logo} alt="" size={48} radius="md">
                {nameInitials(name)}
              </Avatar>
              <FileButton
                accept="image/png,image/jpeg,image/webp"
                // If the file can't be read, the old logo stays.
                onChange={(file) => file && readFileAsDataUrl(file).then(setLogo, () => undefined)}
              >
                {(button) => <Button {...button}>{t('company.changeLogo')}</Button>}
              </FileButton>
            </Group>
          )}
          <TextInput
            data-autofocus
            label={t('company.companyName')}
            placeholder={t('company.companyName')}
            value={name}
            onChange={(event) => setName(event.currentTarget.value)}
            data-testid={`company-${kind}-name`}
          />
          <Group justify="flex-end">
            <Button onClick={onClose}>{t('orders.cancel')}</Button>
            <Button
              type="submit"
              variant="filled"
              disabled={!name.trim()}
              data-testid={company ? 'company-edit-save' : 'company-create-submit'}
            >
              {company ? t('company.save') : title}
            </Button>
          </Group>
        </Stack>
      </form>
    </Modal>
  );
}

function readFileAsDataUrl(file: File): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}
