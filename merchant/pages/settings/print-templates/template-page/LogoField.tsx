import { Button, Group, Input } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { resolveMediaUrl } from '../../../../frame/client';
import { PrintPicture } from '../../../../shared/print/PrintPicture';
import { PictureUpload } from '../shared/PictureUpload';
import classes from './LogoField.module.css';

interface LogoFieldProps {
  value: string | null;
  /** The image is already uploaded, but only becomes part of the template when that is saved. */
  onChange(address: string | null): void;
}

export function LogoField({ value, onChange }: LogoFieldProps) {
  const { t } = useTranslation();
  return (
    <Input.Wrapper label={t('settings.printTemplatesLogo')} labelElement="div">
      <Group gap="xs">
        {value && (
          <span className={classes.frame}>
            <PrintPicture src={resolveMediaUrl(value) ?? value} className={classes.logo} />
          </span>
        )}
        <PictureUpload label={t('settings.printTemplatesUploadLogo')} onUploaded={onChange} />
        {value && (
          <Button variant="subtle" color="red" onClick={() => onChange(null)}>
            {t('common.remove')}
          </Button>
        )}
      </Group>
    </Input.Wrapper>
  );
}
