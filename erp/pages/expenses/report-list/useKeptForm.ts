import { useEffect, useRef, useState } from 'react';
import { type FormRules, type RecordForm, useRecordForm } from '../../../../common/office/form/useRecordForm';
import { nameOf, type Wish } from '../../../../common/sendOnce';
import { ERP_DRAFTS_KEY } from '../../../../common/session/personalKeys';
import { localStore } from '../../../../common/storage';
import { useSession } from '../../../frame/session';

type Drafts = Record<string, object | undefined>;

function readDrafts(): Drafts {
  try {
    return JSON.parse(localStore.get(ERP_DRAFTS_KEY) ?? '{}') as Drafts;
  } catch {
    return {};
  }
}

function keep(name: string, typed: object | undefined): void {
  const drafts = { ...readDrafts(), [name]: typed };
  if (Object.values(drafts).some(Boolean)) localStore.set(ERP_DRAFTS_KEY, JSON.stringify(drafts));
  else localStore.remove(ERP_DRAFTS_KEY);
}

/**
 * A form whose typing stays on this device until the service has it: phones close a page as soon as the camera needs
 * room, and people reload one that does not get through.
 */
export function useKeptForm<Values extends object, Input, Answer>(
  name: string,
  rules: FormRules<Values, Input, Answer>,
): RecordForm<Values> {
  const place = `${useSession((session) => session.companyId)} ${name}`;
  const pressed = `${place} pressed`;
  const readPress = () => readDrafts()[pressed] as Wish<Input>['unanswered'];
  const [start] = useState(() => ({
    typed: readDrafts()[place] as Partial<Values> | undefined,
    press: readPress(),
  }));
  /** The press that the open form means, also after a reload; others are a closed form's or another tab's. */
  const own = useRef(start.press?.isLeft ? undefined : start.press?.key);
  const { change, record } = rules;
  const form = useRecordForm({
    ...rules,
    typed: start.typed,
    change: {
      ...change,
      async run(input, wish = {}) {
        // Pressed again after a reload, it makes no second record.
        const last = readPress();
        const isOwn = last?.key === own.current;
        if (last && !wish.unanswered && (isOwn || nameOf(last.input) === nameOf(input)))
          Object.assign(wish, { unanswered: { ...last, isLeft: !isOwn }, isToldInForm: true });
        wish.keep = (press) => {
          own.current = press?.key;
          keep(pressed, press);
        };
        const answer = await change.run(input, wish);
        // Also for those who have left the page meanwhile.
        keep(place, undefined);
        return answer;
      },
    },
  });
  const text = JSON.stringify(
    Object.fromEntries(
      Object.entries(form.values).filter(([field, value]) => value !== record[field as keyof Values]),
    ),
  );
  useEffect(() => {
    if (text !== JSON.stringify(readDrafts()[place] ?? {}))
      keep(place, text === '{}' ? undefined : JSON.parse(text));
  }, [place, text]);
  return {
    ...form,
    leave() {
      const last = readPress();
      if (last && last.key === own.current) keep(pressed, { ...last, isLeft: true });
      own.current = undefined;
      form.leave();
    },
  };
}
