import type { i18n } from 'i18next';
import type { ActivityEvent } from '../../../../api/figures/analytics';
import { activityMessageKey } from '../../../../api/figures/analyticsDisplay';
import { isTextKey } from '../../../../frame/textKey';

/** Describes an event in a sentence. Events without a translation show their code. */
export function activityMessage(
  language: Pick<i18n, 't' | 'exists'>,
  { event_type, aggregate_id, payload, actor_name }: ActivityEvent,
): string {
  const key = activityMessageKey(event_type);
  if (!isTextKey(key, language)) return `${event_type} #${aggregate_id}`;
  // As `replace`, a payload's own "count" or "lng" cannot steer the look-up.
  return language.t(key, { replace: { ...payload, aggregate_id, actor: actor_name } });
}
