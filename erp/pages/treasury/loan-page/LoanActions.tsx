import { useDisclosure } from '@mantine/hooks';
import type { TreasuryLoan } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { ReasonButton } from '../../../shared/ReasonButton';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { AccrualDialog } from '../shared/AccrualDialog';
import { CloseLoanDialog } from './CloseLoanDialog';
import { RepayDialog } from './RepayDialog';

/** The actions for an active loan. */
export function LoanActions({ loan }: { loan: TreasuryLoan }) {
  const { t } = useTranslation();
  const manage = useManageAllowed();
  const [isAccruing, accruing] = useDisclosure();
  const [isRepaying, repaying] = useDisclosure();
  const [isClosing, closing] = useDisclosure();
  const reason =
    (loan.status === 'closed' && t('treasury.detail.closedStatusNote')) ||
    (!manage.allowed && t('treasury.tooltips.noManagePermission'));
  return (
    <>
      <ReasonButton reason={reason} variant="filled" onClick={accruing.open}>
        {t('treasury.buttons.runAccrual')}
      </ReasonButton>
      <ReasonButton reason={reason} onClick={repaying.open}>
        {t('treasury.buttons.repay')}
      </ReasonButton>
      <ReasonButton reason={reason} c={reason ? undefined : 'var(--bv-danger)'} onClick={closing.open}>
        {t('treasury.buttons.close')}
      </ReasonButton>
      <AccrualDialog opened={isAccruing} onClose={accruing.close} loan={loan} manage={manage} />
      <RepayDialog opened={isRepaying} onClose={repaying.close} loan={loan} manage={manage} />
      <CloseLoanDialog opened={isClosing} onClose={closing.close} loan={loan} manage={manage} />
    </>
  );
}
