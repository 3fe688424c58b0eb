import { Alert, Button, Group, Modal, Stack } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { ignoreHeldEnter } from '../../../../common/office/form/ignoreHeldEnter';
import { useTranslation } from '../../../frame/useTranslation';
import { formatDecimal, isValidAmount } from '../../../shared/amounts';
import { RegisterAssetModal } from '../../../shared/assets/RegisterAssetModal';
import { PartySelect } from '../../../shared/pickers/PartySelect';
import type { EntryValues } from './entryDraft';
import type { usePosting } from './usePosting';

interface PostingQuestionsProps {
  posting: ReturnType<typeof usePosting>;
  values: EntryValues;
}

/** What is asked between the form and the books. */
export function PostingQuestions({ posting, values }: PostingQuestionsProps) {
  const { t } = useTranslation();
  const { lender } = posting;
  const amount = values.amount.trim();
  return (
    <>
      <Modal
        opened={posting.question === 'lender'}
        onClose={posting.close}
        title={t('entries.create.rule8Title')}
        size={440}
      >
        <form
          onKeyDown={ignoreHeldEnter}
          onSubmit={(event) => {
            event.preventDefault();
            lender.confirm();
          }}
        >
          <Stack>
            <Alert color="yellow" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
              {lender.message ?? t('entries.create.rule8Default')}
            </Alert>
            <PartySelect
              data-autofocus
              label={t('entries.create.lenderParty')}
              placeholder={t('entries.create.lenderPartyPlaceholder')}
              nothingFoundMessage={t('entries.create.nothingFoundParties')}
              value={lender.chosen}
              onChange={lender.choose}
            />
            <Group justify="flex-end" gap="sm">
              <Button onClick={posting.close}>{t('common.actions.cancel')}</Button>
              <Button
                type="submit"
                variant="filled"
                disabled={lender.chosen === null}
                loading={posting.isPending}
              >
                {t('entries.create.postWithLoan')}
              </Button>
            </Group>
          </Stack>
        </form>
      </Modal>
      <RegisterAssetModal
        opened={posting.question === 'asset'}
        onClose={posting.close}
        onSkip={posting.keepAsExpense}
        onConfirm={posting.registerAsset}
        defaultName={values.description.trim()}
        defaultStartOn={values.entry_date}
        defaultCostHint={isValidAmount(amount) ? `${formatDecimal(amount)} BDT` : undefined}
        loading={posting.isPending}
      />
    </>
  );
}
