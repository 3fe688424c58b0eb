import { z } from 'zod';
import { ACCOUNT_KINDS, ACCOUNT_TYPES, type Account, addAccount } from '../../erp/accounts';
import { addCategory, type Category, categories, categoryOf } from '../../erp/categories';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { moneyText } from '../../erp/money';
import { badFields, requireName } from '../../erp/refusals';
import { balanceOf } from '../../erp/reports';
import { chartOf, importStarterChart } from '../../erp/starterChart';
import { erp } from '../../services';

/** The chart of accounts and the categories. */

const permission = 'coa.manage';

const accountRecord = ({ purpose: _, ...account }: Account, balance: number) => ({
  ...account,
  cached_balance: moneyText(balance),
});

const categoryRecord = ({ account_id: _, ...category }: Category) => category;

export default [
  erp.get('/coa/accounts', { query: inCompany }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    return chartOf(books).map((account) => accountRecord(account, balanceOf(books, account)));
  }),

  erp.post(
    '/coa/accounts',
    {
      permission,
      body: {
        ...forCompany,
        code: nonEmptyText,
        name: nonEmptyText,
        name_bn: z.string(),
        acct_type: z.enum(ACCOUNT_TYPES),
        kind: z.enum(ACCOUNT_KINDS),
        currency_code: z.string().nullable(),
      },
    },
    ({ booksOf, body: { company_id, name_bn, currency_code, ...body } }) => {
      if (currency_code && !/^[a-z]{3}$/i.test(currency_code)) {
        throw badFields({ currency_code: 'Use three letters, such as BDT.' });
      }
      const fields = {
        ...body,
        name_bn: name_bn || null,
        currency_code: currency_code?.toUpperCase() ?? null,
      };
      return accountRecord(addAccount(booksOf(company_id), fields), 0);
    },
  ),

  erp.get('/coa/categories', { query: inCompany }, ({ booksOf, query }) =>
    [...booksOf(query.company_id).get(categories).values()].map(categoryRecord),
  ),

  erp.post(
    '/coa/categories',
    {
      permission,
      body: {
        ...forCompany,
        kind: z.enum(['income', 'expense']),
        parent_id: id.nullable(),
        name: nonEmptyText,
        name_bn: z.string(),
        sort_order: z.number().int(),
        is_asset_khat: z.boolean(),
      },
    },
    ({ booksOf, body: { company_id, parent_id, name_bn, ...body } }) =>
      categoryRecord(
        addCategory(booksOf(company_id), { ...body, parent: parent_id, name_bn: name_bn || null }),
      ),
  ),

  erp.patch(
    '/coa/categories/:id',
    {
      permission,
      body: {
        ...forCompany,
        name: z.string().optional(),
        name_bn: z.string().optional(),
        active: z.boolean().optional(),
        sort_order: z.number().int().optional(),
        is_asset_khat: z.boolean().optional(),
      },
    },
    ({ booksOf, id: categoryId, body: { company_id, name_bn, ...body } }) => {
      requireName(body.name);
      const category = categoryOf(booksOf(company_id), categoryId);
      const asset = category.kind === 'expense' && (body.is_asset_khat ?? category.is_asset_khat);
      return categoryRecord(
        Object.assign(category, body, {
          is_asset_khat: asset,
          ...(name_bn !== undefined && { name_bn: name_bn || null }),
        }),
      );
    },
  ),

  erp.post(
    '/coa/templates/import',
    { permission, body: { ...forCompany, template_id: z.literal('bd_small_business') } },
    ({ booksOf, body }) => {
      const { created_accounts, created_categories } = importStarterChart(booksOf(body.company_id));
      return {
        created_accounts: created_accounts.map(({ code }) => code),
        created_categories: created_categories.map(({ name }) => name),
      };
    },
  ),
];
