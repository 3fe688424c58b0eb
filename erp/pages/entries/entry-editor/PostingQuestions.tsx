import type { NewEntry } from '../../../api/books/entries';
import { formatDecimal } from '../../../shared/amounts';
import { RegisterAssetModal } from '../../../shared/assets/RegisterAssetModal';
import { LenderDialog } from './LenderDialog';
import type { PostStep } from './postingSteps';

/** What has to be known before an entry is posted. */
export interface PostingQuestion {
  step: Exclude<PostStep, 'post'>;
  /** The entry with what has been answered so far. */
  body: NewEntry;
  /** Whether it still has to be asked if the expense becomes an asset. */
  needsAsset: boolean;
  /** Why a lender is needed, in the service's words. */
  message?: string;
}

interface PostingQuestionsProps {
  question: PostingQuestion | null;
  onChange(question: PostingQuestion | null): void;
  onAnswer(body: NewEntry): void;
}

/** What is asked between the form and the books; there is never more than one question on screen. */
export function PostingQuestions({ question, onChange, onAnswer }: PostingQuestionsProps) {
  const body = question?.body;
  const close = () => onChange(null);
  return (
    <>
      <LenderDialog
        opened={question?.step === 'rule8'}
        message={question?.message}
        onClose={close}
        onChoose={(lender_party_id) => {
          if (!question) return;
          const lent = { ...question.body, lender_party_id };
          if (question.needsAsset) onChange({ ...question, step: 'register_asset', body: lent });
          else onAnswer(lent);
        }}
      />
      <RegisterAssetModal
        opened={question?.step === 'register_asset'}
        onClose={close}
        onSkip={() => body && onAnswer(body)}
        onConfirm={(register_asset) => body && onAnswer({ ...body, register_asset })}
        defaultName={body?.description}
        defaultStartOn={body?.entry_date}
        defaultCostHint={body && `${formatDecimal(body.amount)} BDT`}
      />
    </>
  );
}
