import type { Conversation, ConversationFilters } from '../../../api/inbox/conversations';

/** Filters of the conversation list. */
export interface ListFilters {
  /** A state, `all`, `unread`, `followup`, or a group as `g:7`. */
  chip: string;
  channel: string | null;
  /** A connected Facebook page. */
  page: string | null;
  search: string;
  limit: number;
}

/** Number of conversations that are loaded at first, and with each "Show more". */
export const CONVERSATIONS_PER_STEP = 50;
export const DEFAULT_FILTERS: ListFilters = {
  chip: 'all',
  channel: null,
  page: null,
  search: '',
  limit: CONVERSATIONS_PER_STEP,
};

const STATES = ['open', 'resolved', 'archived'] as const;
const stateOf = (chip: string) => STATES.find((state) => state === chip);

export const groupChip = (id: number) => `g:${id}`;
const groupOf = (chip: string) => (chip.startsWith('g:') ? Number(chip.slice(2)) : null);

export const toConversationFilters = ({
  chip,
  channel,
  page,
  search,
  limit,
}: ListFilters): ConversationFilters => ({
  state: stateOf(chip) ?? 'all',
  group: groupOf(chip),
  followup: chip === 'followup',
  channel,
  page,
  q: search.trim(),
  limit,
});

const timeOf = ({ last_msg_at }: Pick<Conversation, 'last_msg_at'>) => Date.parse(last_msg_at ?? '') || 0;

/** Sorts the conversations, newest first, and filters the unread ones, which the service can't do. */
export const visibleConversations = <Listed extends Pick<Conversation, 'last_msg_at' | 'unread'>>(
  rows: readonly Listed[],
  chip: string,
): Listed[] =>
  rows
    .filter(({ unread }) => chip !== 'unread' || unread)
    .toSorted((one, other) => timeOf(other) - timeOf(one));

/** Whether the filters exclude the open conversation. `listed` is its row in the list, if it is loaded. */
export function isFilteredOut(
  { chip, channel }: Pick<ListFilters, 'chip' | 'channel'>,
  conversation: Pick<Conversation, 'state' | 'channel' | 'group_ids'>,
  listed: Pick<Conversation, 'unread'> | undefined,
): boolean {
  const group = groupOf(chip);
  const state = stateOf(chip);
  return (
    (group !== null && !conversation.group_ids.includes(group)) ||
    (chip === 'unread' && listed?.unread === false) ||
    (state !== undefined && conversation.state !== state) ||
    (channel !== null && conversation.channel !== channel)
  );
}
