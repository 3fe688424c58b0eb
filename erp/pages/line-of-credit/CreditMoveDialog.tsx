import { TextInput } from '@mantine/core';
import { type RecordForm, useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { treasuryChanges } from '../../api/treasury/treasury';
import { useTranslation } from '../../frame/useTranslation';
import { isValidAmount } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import { FormDialog } from '../../shared/FormDialog';

export type CreditMove = 'draw' | 'repay' | 'interest';

interface CreditMoveDialogProps {
  move: CreditMove;
  lineId: number;
  onClose(): void;
}

const TITLES = { draw: 'drawTitle', repay: 'repayTitle', interest: 'interestTitle' } as const;
const START = { amount: '', transaction_date: '', memo: '' };

/** Draws or repays money, or charges the interest up to a date. The form is empty each time it opens. */
export const CreditMoveDialog = ({ move, ...dialog }: CreditMoveDialogProps) =>
  move === 'interest' ? <InterestDialog {...dialog} /> : <MoneyDialog {...dialog} move={move} />;

function MoneyDialog({ move, lineId, onClose }: CreditMoveDialogProps & { move: 'draw' | 'repay' }) {
  const { t } = useTranslation();
  const isDraw = move === 'draw';
  const form = useRecordForm({
    record: START,
    name: `${move} ${lineId}`,
    change: isDraw ? treasuryChanges.drawCreditLine : treasuryChanges.repayCreditLine,
    check: ({ amount, transaction_date }) => ({
      amount: isValidAmount(amount) && Number(amount) > 0 ? null : t('loc.validation.amountRequired'),
      transaction_date: transaction_date ? null : t('loc.validation.dateRequired'),
    }),
    input: (_, typed) => ({ id: lineId, ...typed }),
    onSaved() {
      showSuccessToast(t(isDraw ? 'loc.notifications.drawn' : 'loc.notifications.repaid'));
      onClose();
    },
  });
  return (
    <MoveFrame move={move} form={form} onClose={onClose}>
      <NumberField label={t('common.field.amount')} required data-autofocus {...form.field('amount')} />
      <DateField label={t('common.field.date')} required {...form.field('transaction_date')} />
      <TextInput label={t('common.field.memo')} {...form.field('memo')} />
    </MoveFrame>
  );
}

function InterestDialog({ lineId, onClose }: Omit<CreditMoveDialogProps, 'move'>) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { as_of: '' },
    change: treasuryChanges.runCreditLineInterest,
    check: ({ as_of }) => ({ as_of: as_of ? null : t('loc.validation.dateRequired') }),
    input: (_, { as_of }) => ({ id: lineId, as_of }),
    onSaved() {
      showSuccessToast(t('loc.notifications.interestRun'));
      onClose();
    },
  });
  return (
    <MoveFrame move="interest" form={form} onClose={onClose}>
      <DateField label={t('common.field.date')} required data-autofocus {...form.field('as_of')} />
    </MoveFrame>
  );
}

interface MoveFrameProps {
  move: CreditMove;
  form: Pick<RecordForm<object>, 'submit' | 'isPending' | 'error'>;
  onClose(): void;
  children: React.ReactNode;
}

function MoveFrame({ move, ...frame }: MoveFrameProps) {
  const { t } = useTranslation();
  return (
    <FormDialog
      {...frame}
      opened
      size={440}
      title={t(`loc.modal.${TITLES[move]}`)}
      saveText={t('common.actions.run')}
    />
  );
}
