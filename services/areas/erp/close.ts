import { z } from 'zod';
import { int } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { accountOf } from '../../erp/accounts';
import {
  certify,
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

const right = 'close.manage';
const view = ['close.view', 'close.manage'] as const;

export default [
  erp.post(
    '/close/checklists/ensure',
    { right, body: { ...forCompany, period_id: id } },
    ({ books, body }) => {
      const own = books(body.company_id);
      return checklistStatus(own, ensureChecklist(own, body.period_id));
    },
  ),

  erp.get(
    '/close/checklists/status',
    { right: view, query: { ...inCompany, period_id: int } },
    ({ books, query }) => {
      const own = books(query.company_id);
      const checklist = checklistOf(own, query.period_id);
      if (!checklist) throw notFound('Checklist');
      return checklistStatus(own, checklist);
    },
  ),

  erp.post('/close/tasks/:id/done', { right, body: forCompany }, ({ books, id: taskId, body }) => {
    taskOf(books(body.company_id), taskId).status = 'done';
  }),

  erp.post(
    '/close/tasks/:id/certify',
    { right, body: { ...forCompany, account_id: id.optional() } },
    ({ books, id: taskId, body }) => {
      const own = books(body.company_id);
      const task = taskOf(own, taskId);
      if (task.code.startsWith('certify_') && body.account_id === undefined) {
        throw badFields({ account_id: 'Choose the account that you certify.' });
      }
      certify(task, body.account_id === undefined ? null : accountOf(own, body.account_id).id);
    },
  ),

  erp.get(
    '/close/template',
    { right: view, query: inCompany },
    ({ books, query }) => books(query.company_id).get(closeTemplate).tasks,
  ),

  erp.post(
    '/close/template',
    {
      right,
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
    ({ books, body }) => {
      const codes = body.tasks.map(({ code }) => code.trim());
      if (codes.includes('') || body.tasks.some(({ label }) => !label.trim())) {
        throw badFields({ tasks: 'Every task needs a name and a code.' });
      }
      if (new Set(codes).size < codes.length) throw badFields({ tasks: 'Every code may stand there once.' });
      books(body.company_id).get(closeTemplate).tasks = body.tasks;
    },
  ),
];
