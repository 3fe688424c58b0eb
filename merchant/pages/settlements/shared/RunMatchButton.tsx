import type { ButtonProps } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { ChangeButton } from '../../../../common/office/calls/ChangeButton';
import { useChange } from '../../../../common/office/calls/useChange';
import { settlementChanges } from '../../../api/settings/settlements';

/** Several statements can be compared at a time. */
export function RunMatchButton({ id, ...button }: ButtonProps & { id: number }) {
  const { t } = useTranslation();
  const match = useChange(settlementChanges.match);
  return (
    <ChangeButton {...button} change={match} input={id}>
      {t('settlements.runMatch')}
    </ChangeButton>
  );
}
