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
import { useTypingOn } from '../../../../common/office/form/useTypingOn';
import { describeUnread, leadToUnread } from '../../../../common/office/form/useUnread';
import { keepPlace } from '../../../../common/office/keepPlace';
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

/** With an open list of choices Enter only chooses. With Ctrl it does the same here as without. */
function pressEnter(event: KeyboardEvent<HTMLFormElement>): void {
  const { target, key, currentTarget: form } = event;
  if (key !== 'Enter') return;
  if ((target as HTMLElement).getAttribute('aria-expanded') === 'true') event.preventDefault();
  ignoreHeldEnter(event);
  if (event.defaultPrevented || !(event.ctrlKey || event.metaKey)) return;
  event.preventDefault();
  // The form holds by then what a field has just read, and nothing that is typed after it.
  queueMicrotask(() => form.requestSubmit(form.querySelector<HTMLButtonElement>('[type="submit"]')));
}

interface EntryFormProps {
  form: EntryFormState;
  amountRef?: RefObject<HTMLInputElement | null>;
  /** Why the last attempt was refused. */
  failure: unknown;
  /** Where the way out of a failure is to begin anew. */
  onRetry?: (() => void) | undefined;
  /** On its way to the books. */
  isBusy: boolean;
  /** `again`: the next entry follows on this page. `isTypedOn`: by keyboard, where people don't look up in between. */
  onPress(again: boolean, isTypedOn: boolean): void;
  /** For what was typed on past before all of its names were found. */
  onPutAside?(reason: string, unfound: readonly string[]): void;
  onCancel?(event: MouseEvent): void;
  /** Stands above the fields. */
  children?: ReactNode;
  /** Stands beside the buttons. */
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
  const { entry, mistaken, draft } = form;
  const state = useMemo(
    () => ({ record: draft.id, hasNext: true, isIncomplete: false, isPending: isBusy }),
    [draft.id, isBusy],
  );

  useEffect(() => {
    if (mistaken === 0 && !failure) return;
    const find = (selector: string) => element.current?.querySelector<HTMLElement>(selector);
    const field = find('[aria-invalid="true"]');
    field?.focus();
    // Such as accounts that could not be loaded, which a phone shows further down.
    if (!field) find('[role="alert"]')?.scrollIntoView({ block: 'center' });
  }, [mistaken, failure]);

  const findUnfound = () => [
    ...(element.current?.querySelectorAll<HTMLInputElement>('[data-searched][data-unread]') ?? []),
  ];
  function putAside() {
    const { reason, unfound } = describeUnread(findUnfound());
    onPutAside?.(reason || t('entries.create.notPostedYet'), unfound);
  }
  const { device, isHeld, listeners } = useTypingOn(putAside);

  function submit(event: FormEvent<HTMLFormElement>) {
    // The forms of dialogs that fields open are told here as well.
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    const { submitter } = event.nativeEvent as SubmitEvent;
    const again = (submitter as HTMLButtonElement | null)?.value === 'again';
    if (isBusy) return;
    // Whoever types on leaves behind what cannot be read or found; only a name that is still looked up may hold it.
    const isTypedOn = again && device.current === 'keys';
    const asked = again && form.isMistyped ? '[data-searched]' : undefined;
    const isUnread = leadToUnread(event, isTypedOn ? '[data-unread="coming"]' : asked);
    isHeld.current = isUnread && isTypedOn;
    if (isUnread) return;
    if (isTypedOn && findUnfound().length > 0) putAside();
    else onPress(again, isTypedOn);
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
          <div ref={keepPlace} className={classes.columns} aria-busy={isBusy}>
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
            {/* First on the screen: Tab and Enter after the last field save the entry. */}
            <Button {...cancel} variant="subtle" color="gray" />
          </div>
        </div>
      </form>
    </div>
  );
}
