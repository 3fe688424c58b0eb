import { Button } from '@mantine/core';
import IconCornerDownLeft from '@tabler/icons-react/icons/IconCornerDownLeft';
import {
  type FormEvent,
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ignoreHeldEnter } from '../../../../common/office/form/ignoreHeldEnter';
import { FrameContext } from '../../../../common/office/form/SubmitButton';
import { describeInvalidFields, focusInvalidField } from '../../../../common/office/form/useFieldValidity';
import { useSubmitDevice } from '../../../../common/office/form/useSubmitDevice';
import { keepFieldInPlace } from '../../../../common/office/keepFieldInPlace';
import { PageHead } from '../../../../common/office/PageHead';
import { useTranslation } from '../../../frame/useTranslation';
import { useListPath } from '../shared/listPath';
import { BalancePreview } from './BalancePreview';
import { DetailsCard } from './DetailsCard';
import classes from './EntryForm.module.css';
import { MoneyCard } from './MoneyCard';
import { readableRefusal } from './postingSteps';
import { TransactionCard } from './TransactionCard';
import type { EntryFormState } from './useEntryForm';

/** While a dropdown is open, Enter only selects an option. Ctrl+Enter works like Enter. */
function pressEnter(event: KeyboardEvent<HTMLFormElement>): void {
  const { target, key, currentTarget: form } = event;
  if (key !== 'Enter') return;
  if ((target as HTMLElement).getAttribute('aria-expanded') === 'true') event.preventDefault();
  ignoreHeldEnter(event);
  if (event.defaultPrevented || !(event.ctrlKey || event.metaKey)) return;
  event.preventDefault();
  // Deferred until the form has the value that a field has just parsed, but before any further input.
  queueMicrotask(() => form.requestSubmit(form.querySelector<HTMLButtonElement>('[type="submit"]')));
}

interface EntryFormProps {
  form: EntryFormState;
  amountRef?: RefObject<HTMLInputElement | null>;
  /** The error of the last attempt. */
  failure: unknown;
  /** Set if the user has to start again after the failure. */
  onRetry?: (() => void) | undefined;
  /** While the entry is being sent. */
  isBusy: boolean;
  /**
   * `again`: the form stays open for the next entry. `keepsTyping`: submitted by keyboard, so the user may already be
   * typing the next entry without looking at the screen.
   */
  onPress(again: boolean, keepsTyping: boolean): void;
  /** Sets an entry aside that was submitted by keyboard, but has names that weren't found. */
  onPutAside?(reason: string, unfound: readonly string[]): void;
  onCancel?(event: MouseEvent): void;
  /** Shown above the fields. */
  children?: ReactNode;
  /** Shown next to the buttons. */
  aside?: ReactNode;
}

export function EntryForm({
  form,
  amountRef,
  failure,
  onRetry,
  isBusy,
  onPress,
  onPutAside,
  onCancel,
  children,
  aside,
}: EntryFormProps) {
  const { t } = useTranslation();
  const listPath = useListPath();
  const element = useRef<HTMLFormElement>(null);
  const [closed, setClosed] = useState<unknown>(null);
  const { entry, failedChecks, draft } = form;
  const state = useMemo(
    () => ({ record: draft.id, hasNext: true, isIncomplete: false, isPending: isBusy }),
    [draft.id, isBusy],
  );

  useEffect(() => {
    if (failedChecks === 0 && !failure) return;
    const find = (selector: string) => element.current?.querySelector<HTMLElement>(selector);
    const field = find('[aria-invalid="true"]');
    field?.focus();
    // For example accounts that failed to load, whose error may be off-screen on phones.
    if (!field) find('[role="alert"]')?.scrollIntoView({ block: 'center' });
  }, [failedChecks, failure]);

  const findUnfound = () => [
    ...(element.current?.querySelectorAll<HTMLInputElement>('[data-searched][data-unread]') ?? []),
  ];
  function putAside() {
    const { reason, unfound } = describeInvalidFields(findUnfound());
    onPutAside?.(reason || t('entries.create.notPostedYet'), unfound);
  }
  const { device, isHeld, listeners } = useSubmitDevice(putAside);

  function submit(event: FormEvent<HTMLFormElement>) {
    // React also passes on submit events from dialogs that fields open.
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    const { submitter } = event.nativeEvent as SubmitEvent;
    const again = (submitter as HTMLButtonElement | null)?.value === 'again';
    if (isBusy) return;
    // Submitting by keyboard isn't blocked by invalid values, as the entry is then set aside. Only a running search
    // delays it.
    const keepsTyping = again && device.current === 'keys';
    const asked = again && form.isAmountInvalid ? '[data-searched]' : undefined;
    const isUnread = focusInvalidField(event, keepsTyping ? '[data-unread="coming"]' : asked);
    isHeld.current = isUnread && keepsTyping;
    if (isUnread) return;
    if (keepsTyping && findUnfound().length > 0) putAside();
    else onPress(again, keepsTyping);
  }

  const cancel = { component: Link, to: listPath, onClick: onCancel, children: t('common.actions.cancel') };
  return (
    <div className="erp-page">
      <PageHead
        title={t(entry ? 'entries.create.editTitle' : 'entries.create.newTitle')}
        note={entry && t('entries.create.editDescription')}
      >
        <Button {...cancel} className={classes.cancelAbove} />
      </PageHead>
      <form
        ref={element}
        noValidate
        onSubmit={submit}
        {...listeners}
        onKeyDown={pressEnter}
        className={classes.form}
      >
        {children}
        {Boolean(failure) && failure !== closed && (
          <FailureAlert
            title={onRetry ? undefined : t('entries.create.errorTitle')}
            error={onRetry ? failure : readableRefusal(failure)}
            onRetry={onRetry}
            onClose={onRetry ? undefined : () => setClosed(failure)}
          />
        )}
        <FrameContext value={state}>
          <div ref={keepFieldInPlace} className={classes.columns} aria-busy={isBusy}>
            <div>
              <TransactionCard form={form} amountRef={amountRef} />
              {!form.usesStock && <MoneyCard form={form} />}
            </div>
            <div>
              <DetailsCard form={form} />
              <BalancePreview form={form} />
            </div>
          </div>
        </FrameContext>
        <div className={classes.foot}>
          <div className="erp-page">
            {aside}
            {!entry && (
              <Button
                type="submit"
                value="again"
                variant="outline"
                loading={isBusy}
                rightSection={<IconCornerDownLeft size={16} stroke={1.6} />}
              >
                {t('entries.create.saveAndAddAnother')}
              </Button>
            )}
            <Button type="submit" variant="filled" loading={isBusy}>
              {t(entry ? 'entries.create.saveRepost' : 'entries.create.postEntry')}
            </Button>
            {/* Shown first but last in the tab order, so that Tab and Enter after the last field save the entry. */}
            <Button {...cancel} variant="subtle" color="gray" />
          </div>
        </div>
      </form>
    </div>
  );
}
