import type { NewEntry } from '../../../api/books/entries';
import { formatDecimal } from '../../../shared/amounts';
import { RegisterAssetModal } from '../../../shared/assets/RegisterAssetModal';
import { LenderDialog } from './LenderDialog';
import type { PostStep } from './postingSteps';

/** A question that has to be answered before an entry is posted. */
export interface PostingQuestion {
  step: Exclude<PostStep, 'post'>;
  /** The entry, including the previous answers. */
  body: NewEntry;
  /** Whether the question about registering an asset is still to come. */
  needsAsset: boolean;
  /** The service's message why a lender is needed. */
  message?: string;
}

interface PostingQuestionsProps {
  question: PostingQuestion | null;
  onChange(question: PostingQuestion | null): void;
  onAnswer(body: NewEntry): void;
}

/** The dialogs with the questions before posting. Only one is open at a time. */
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
