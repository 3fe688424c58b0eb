import { z } from 'zod';
import { int } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { accountOf } from '../../erp/accounts';
import {
  certifyTask,
  checklistOf,
  checklistStatus,
  closeTemplate,
  ensureChecklist,
  taskOf,
} from '../../erp/close';
import { forCompany, id, inCompany } from '../../erp/fields';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** The checklist before a month is closed. */

const permission = 'close.manage';
const viewRights = ['close.view', 'close.manage'] as const;

export default [
  erp.post(
    '/close/checklists/ensure',
    { permission, body: { ...forCompany, period_id: id } },
    ({ booksOf, body }) => {
      const books = booksOf(body.company_id);
      return checklistStatus(books, ensureChecklist(books, body.period_id));
    },
  ),

  erp.get(
    '/close/checklists/status',
    { permission: viewRights, query: { ...inCompany, period_id: int } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      const checklist = checklistOf(books, query.period_id);
      if (!checklist) throw notFound('Checklist');
      return checklistStatus(books, checklist);
    },
  ),

  erp.post('/close/tasks/:id/done', { permission, body: forCompany }, ({ booksOf, id: taskId, body }) => {
    taskOf(booksOf(body.company_id), taskId).status = 'done';
  }),

  erp.post(
    '/close/tasks/:id/certify',
    { permission, body: { ...forCompany, account_id: id.optional() } },
    ({ booksOf, id: taskId, body }) => {
      const books = booksOf(body.company_id);
      const task = taskOf(books, taskId);
      if (task.code.startsWith('certify_') && body.account_id === undefined) {
        throw badFields({ account_id: 'Choose the account that you certify.' });
      }
      certifyTask(task, body.account_id === undefined ? null : accountOf(books, body.account_id).id);
    },
  ),

  erp.get(
    '/close/template',
    { permission: viewRights, query: inCompany },
    ({ booksOf, query }) => booksOf(query.company_id).get(closeTemplate).tasks,
  ),

  erp.post(
    '/close/template',
    {
      permission,
      body: {
        ...forCompany,
        tasks: z.array(
          z.strictObject({
            code: z.string(),
            label: z.string(),
            seq: z.number(),
            requires_account: z.boolean(),
          }),
        ),
      },
    },
    ({ booksOf, body }) => {
      const codes = body.tasks.map(({ code }) => code.trim());
      if (codes.includes('') || body.tasks.some(({ label }) => !label.trim())) {
        throw badFields({ tasks: 'Every task needs a name and a code.' });
      }
      if (new Set(codes).size < codes.length) throw badFields({ tasks: 'Every code may stand there once.' });
      booksOf(body.company_id).get(closeTemplate).tasks = body.tasks;
    },
  ),
];
