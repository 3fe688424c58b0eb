import type { CloseTemplateTask } from '../../../api/books/periods';

/** A task in the editor; its position `seq` is a string until it is saved. */
export interface TemplateLine extends Omit<CloseTemplateTask, 'seq'> {
  key: number;
  seq: string;
}

export const toLines = (tasks: readonly CloseTemplateTask[]): TemplateLine[] =>
  tasks.map((task, key) => ({ ...task, key, seq: String(task.seq) }));

export const addTask = (lines: readonly TemplateLine[]): TemplateLine[] => [
  ...lines,
  {
    key: Math.max(-1, ...lines.map(({ key }) => key)) + 1,
    code: '',
    label: '',
    seq: String((lines.length + 1) * 10),
    requires_account: false,
  },
];

/** An empty position counts as 0. */
export const readTasks = (lines: readonly TemplateLine[]): CloseTemplateTask[] =>
  lines.map(({ key: _, seq, ...task }) => ({ ...task, seq: Number(seq) || 0 }));
