/*
 * Serves the routes for vendor bills and purchase orders, from entry through approval and posting
 * to voiding. A bill's status steers its path: submitting a draft makes it approved or, if
 * needsApproval says so, pending_approval; a decision then approves it or sends it back to draft,
 * and posting is refused while approval is still owed. Handlers change the bill held in the books
 * directly and build the answer afterwards, so totals and open amounts reflect the change.
 * Purchase orders are simpler: they are drafts or confirmed, and confirming one runs a budget
 * check whose result goes back with the order.
 */
import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day, int } from '../../core/fields';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accountFor } from '../../erp/accounts';
import { needsApproval, recordDecision } from '../../erp/approvals';
import { registrationFields } from '../../erp/assets';
import { addBill, type Bill, billOf, bills, categoryOfBill, payables, postBill } from '../../erp/bills';
import { checkBudget } from '../../erp/budgets';
import { agingOf, lineFields, lineRecord, totalsOf, withTax } from '../../erp/documents';
import { forCompany, id, inCompany } from '../../erp/fields';
import { fiscalPositions } from '../../erp/fiscalPositions';
import { balanceOn, journal } from '../../erp/journal';
import { type Money, moneyText } from '../../erp/money';
import { parties, partyOf } from '../../erp/parties';
import { voidBill } from '../../erp/payments';
import { type PurchaseOrder, purchaseOrders } from '../../erp/purchaseOrders';
import { badFields } from '../../erp/refusals';
import { readScan, saveAttachment } from '../../erp/scans';
import { erp } from '../../services';

/** Vendor bills and purchase orders. */

const record = ({ lines, is_reimbursement: _, ...bill }: Bill, due: Money) => {
  // Totals are worked out from the lines each time. The amount due is passed in, because it comes
  // from the payables and can't be derived from the bill alone.
  const { net, gross } = totalsOf(lines);
  return {
    ...bill,
    lines: lines.map(lineRecord),
    net_total: moneyText(net),
    grand_total: moneyText(gross),
    amount_due: moneyText(due),
  };
};

/** Open amount of each bill; nothing is due on a draft. */
const dueLookup = (books: Store) => {
  // The date in the far future makes the cut-off include every payable. The map is built once and
  // is a snapshot: a lookup made before a bill is posted or voided keeps returning the old
  // amounts.
  const due = new Map(payables(books, '9999-12-31').map((one) => [one.id, one.amount]));
  return ({ id: billId, doc_type }: Bill): Money => {
    const amount = due.get(billId) ?? 0;
    // Credit notes stand in the payables with the opposite sign, so theirs is flipped: -500 on a
    // credit note is reported as 500. A standard bill at -500 reports 0, since the result never
    // goes below zero. A bill that isn't among the payables also gets 0.
    return Math.max(0, doc_type === 'credit_note' ? -amount : amount);
  };
};

/**
 * Builds a new lookup over all payables on each call. That suits a single bill read after a
 * change; for a list, share one dueLookup as the bills route does.
 */
const billResponse = (books: Store, bill: Bill) => record(bill, dueLookup(books)(bill));

/** Bills of the same vendor that may be duplicates. */
const duplicatesOf = (books: Store, bill: Bill) => {
  const { gross } = totalsOf(bill.lines);
  return books.get(bills).flatMap((one) => {
    // The bill itself is usually in the list already, because callers save it before they look for
    // duplicates. Void bills don't count, so a bill can be entered again after voiding without a
    // warning.
    if (one.id === bill.id || one.party_id !== bill.party_id || one.status === 'void') return [];
    // Without the null test, any two bills of a vendor that have no invoice number would count as
    // sharing one.
    const sameNumber = bill.vendor_invoice_no !== null && one.vendor_invoice_no === bill.vendor_invoice_no;
    // Date and gross total must both agree; the same amount on another day is no match.
    const sameBill = one.bill_date === bill.bill_date && totalsOf(one.lines).gross === gross;
    // flatMap drops the empty arrays, so only likely duplicates remain. If both tests hold, the
    // reason given is the invoice number.
    if (!sameNumber && !sameBill) return [];
    return {
      bill_id: one.id,
      doc_no: one.doc_no,
      reason: sameNumber ? 'The same vendor invoice number' : 'The same amount on the same day',
      bill_date: one.bill_date,
      grand_total: moneyText(totalsOf(one.lines).gross),
      vendor_invoice_no: one.vendor_invoice_no,
    };
  });
};

const orderRecord = ({ lines, ...order }: PurchaseOrder) => ({
  ...order,
  lines: lines.map(lineRecord),
  grand_total: moneyText(totalsOf(lines).gross),
});

const permission = 'ap.manage';
const decisionBody = { ...forCompany, comment: z.string().optional() };

export default [
  erp.get('/ap/bills', { query: inCompany }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    const due = dueLookup(books);
    // All bills share the one lookup made above. The reversal must follow the map call: reverse
    // works in place, and on the stored list it would change the order of the books themselves.
    return books
      .get(bills)
      .map((bill) => record(bill, due(bill)))
      .reverse();
  }),

  erp.get('/ap/bills/:id', { query: inCompany }, ({ booksOf, id: billId, query }) => {
    const books = booksOf(query.company_id);
    return billResponse(books, billOf(books, billId));
  }),

  erp.get('/ap/purchase-orders', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(purchaseOrders).map(orderRecord).reverse(),
  ),

  erp.get('/ap/aging', { query: { ...inCompany, as_of: day.optional() } }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    const date = query.as_of ?? today();
    const dues = payables(books, date);
    // The payable account carries a credit balance, so the sign is turned to make it comparable
    // with the sum of the dues. It is a function so that the account is looked up and the balance
    // computed only when there are dues; otherwise the answer holds null.
    const control = () => -balanceOn(books.get(journal).ofAccount(accountFor(books, 'payable').id), date);
    return {
      as_of: date,
      ...agingOf(books, dues, date),
      ap_control_balance: dues.length > 0 ? moneyText(control()) : null,
    };
  }),

  erp.post(
    '/ap/bills',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        bill_date: day,
        vendor_invoice_no: z.string().nullable(),
        doc_type: z.enum(['standard', 'credit_note', 'debit_note']),
        origin_bill_id: id.nullable(),
        payment_terms_days: z.number().int().nullable(),
        fiscal_position_id: id.nullable(),
        memo: z.string().optional(),
        lines: z.array(lineFields).min(1),
      },
    },
    ({ booksOf, body: { company_id, lines, ...fields } }) => {
      const books = booksOf(company_id);
      partyOf(books, fields.party_id);
      const origin = fields.origin_bill_id ? billOf(books, fields.origin_bill_id) : null;
      // The bill referred to must belong to the same vendor and must not be a credit note itself.
      // A request without an origin_bill_id skips this test.
      if (origin && (origin.party_id !== fields.party_id || origin.doc_type === 'credit_note')) {
        throw badFields({ origin_bill_id: 'Choose a bill of this vendor.' });
      }
      const position = books.get(fiscalPositions).find((one) => one.id === fields.fiscal_position_id);
      // Swaps a tax code according to the chosen fiscal position. If the position maps 3 to 7, a
      // line with 3 gets 7 and a line with 5 keeps 5. Without a position, every code stays as
      // sent.
      const mappedTaxCode = (code: number | null) =>
        position?.tax_maps.find(({ from_tax_code_id }) => from_tax_code_id === code)?.to_tax_code_id ?? code;
      const mappedLines = lines.map((line) => ({ ...line, tax_code_id: mappedTaxCode(line.tax_code_id) }));
      const bill = addBill(books, { ...fields, lines: mappedLines });
      // Duplicates are only a warning: the bill is saved by now, and the client decides what to do
      // about them.
      return { ...billResponse(books, bill), duplicate_warnings: duplicatesOf(books, bill) };
    },
  ),

  erp.post(
    '/ap/bills/ocr-draft',
    { permission, form: true, body: { company_id: int, file: z.instanceof(File) } },
    async ({ tenant, booksOf, body: { company_id, file } }) => {
      const books = booksOf(company_id);
      const { words, amount } = await readScan(file);
      const vendors = [...books.get(parties).values()].filter(({ roles }) => roles.includes('vendor'));
      // Picks the first vendor whose name occurs in the scanned words, ignoring case. If none
      // does, the first vendor in the list stands in, so the vendor of a scanned draft is a guess
      // for the user to confirm.
      const vendor =
        vendors.find(({ name }) => words.toLowerCase().includes(name.toLowerCase())) ?? vendors[0];
      if (!vendor) throw new Refusal(400, 'This company has no vendors yet.');
      // The scan yields one amount, so the draft gets a single line with it. The words become its
      // description, or "Scanned bill" if none were read.
      const bill = addBill(books, {
        party_id: vendor.id,
        bill_date: today(),
        memo: file.name,
        lines: [{ description: words || 'Scanned bill', qty: 1000, unit_price: amount, tax_code_id: null }],
      });
      // This has to follow addBill, as the attachment needs the bill's id. It goes into the
      // tenant's store and not the company's books, which is why company_id is passed along.
      saveAttachment(tenant.store, file, { company_id, owner_type: 'vendor_bill', owner_id: bill.id });
      return { bill: { ...billResponse(books, bill), duplicate_warnings: duplicatesOf(books, bill) } };
    },
  ),

  erp.post(
    '/ap/bills/:id/submit',
    { permission, query: inCompany, body: forCompany },
    ({ booksOf, id: billId, query }) => {
      const books = booksOf(query.company_id);
      const bill = billOf(books, billId);
      if (bill.status !== 'draft') throw new Refusal(409, 'Only a draft can be submitted.');
      // The gross total decides. A bill that needs no approval becomes approved at once, without a
      // recorded decision.
      const isPending = needsApproval(books, 'vendor_bill', totalsOf(bill.lines).gross);
      bill.status = isPending ? 'pending_approval' : 'approved';
      return billResponse(books, bill);
    },
  ),

  ...(['approve', 'reject'] as const).map((action) =>
    erp.post(
      `/ap/bills/:id/${action}`,
      { permission: 'pay.approve', query: inCompany, body: decisionBody },
      ({ booksOf, user, id: billId, query, body }) => {
        const books = booksOf(query.company_id);
        const bill = billOf(books, billId);
        // This also stops a second decision on the same bill, because the first one moves it out
        // of pending_approval.
        if (bill.status !== 'pending_approval') throw new Refusal(409, 'Nobody has to decide on this bill.');
        // A rejected bill becomes a draft again and can be submitted once more.
        bill.status = action === 'approve' ? 'approved' : 'draft';
        // The gross total is stored with the decision, so the record shows which amount was
        // decided on even if the bill changes later.
        recordDecision(books, {
          doc_type: 'vendor_bill',
          doc_id: billId,
          action,
          amount_snapshot: totalsOf(bill.lines).gross,
          comment: body.comment,
          by: user.person.id,
        });
        return billResponse(books, bill);
      },
    ),
  ),

  erp.post(
    '/ap/bills/:id/post',
    { permission, query: inCompany, body: { ...forCompany, register_asset: registrationFields.optional() } },
    ({ booksOf, user, id: billId, query, body }) => {
      const books = booksOf(query.company_id);
      const bill = billOf(books, billId);
      const gross = totalsOf(bill.lines).gross;
      // A draft may be posted without being submitted, but only if its amount needs no approval.
      // This keeps direct posting from bypassing the approval step. Bills in other statuses are
      // passed on to postBill.
      if (
        bill.status === 'pending_approval' ||
        (bill.status === 'draft' && needsApproval(books, 'vendor_bill', gross))
      ) {
        throw new Refusal(409, 'This bill has to be approved first.');
      }
      const asset = postBill(books, bill, user.person.id, undefined, body.register_asset);
      // The hint to register an asset is given only for standard bills in a category flagged for
      // it, and only if this posting didn't create an asset already.
      const couldBeAsset = bill.doc_type === 'standard' && categoryOfBill(books, bill).is_asset_khat;
      return {
        ...billResponse(books, bill),
        asset_id: asset?.id ?? null,
        suggest_register_asset: couldBeAsset && !asset,
      };
    },
  ),

  erp.post(
    '/ap/bills/:id/void',
    { permission, query: inCompany, body: forCompany },
    ({ booksOf, user, id: billId, query }) => {
      const books = booksOf(query.company_id);
      const bill = billOf(books, billId);
      voidBill(books, bill, user.person.id);
      // Runs after voidBill so that the status and the amount due are those of the voided bill.
      return billResponse(books, bill);
    },
  ),

  erp.post(
    '/ap/bills/:id/hold',
    {
      permission,
      query: inCompany,
      body: { ...forCompany, hold: z.boolean(), reason: z.string().nullable() },
    },
    ({ booksOf, id: billId, query, body }) => {
      const books = booksOf(query.company_id);
      const bill = billOf(books, billId);
      // Lifting the hold clears the reason, even if the request sends one. Object.assign then
      // writes both fields to the stored bill and returns that same object.
      const payment_hold_reason = body.hold ? body.reason : null;
      return billResponse(books, Object.assign(bill, { payment_hold: body.hold, payment_hold_reason }));
    },
  ),

  erp.post(
    '/ap/purchase-orders',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        po_date: day,
        expense_category_code: z.string().nullable(),
        confirm: z.boolean(),
        lines: z.array(lineFields).min(1),
      },
    },
    ({ booksOf, body: { company_id, confirm, lines, ...fields } }) => {
      const books = booksOf(company_id);
      partyOf(books, fields.party_id);
      // One number serves as the id and, padded to four digits, as the document number: 7 gives
      // PO-0007. Longer numbers aren't cut, so 12345 gives PO-12345.
      const number = books.next('purchase-order');
      const order: PurchaseOrder = {
        id: number,
        doc_no: `PO-${String(number).padStart(4, '0')}`,
        status: confirm ? 'confirmed' : 'draft',
        ...fields,
        lines: withTax(books, lines),
      };
      // Drafts don't count against the budget.
      const budget_check = confirm ? checkBudget(books, order) : null;
      // The order joins the list only after the budget check, so the check runs while the order
      // isn't yet stored. The result is reported to the client and isn't evaluated here.
      books.get(purchaseOrders).push(order);
      return { ...orderRecord(order), budget_check };
    },
  ),

  erp.post(
    '/ap/purchase-orders/:id/confirm',
    { permission, body: forCompany },
    ({ booksOf, id: orderId, body }) => {
      const books = booksOf(body.company_id);
      const order = books.get(purchaseOrders).find((one) => one.id === orderId);
      if (!order) throw new Refusal(404, 'Purchase order not found');
      if (order.status === 'confirmed') throw new Refusal(409, 'This order is confirmed already.');
      // Runs before the status changes, so the order isn't yet among the confirmed ones while its
      // own amount is checked.
      const budget_check = checkBudget(books, order);
      order.status = 'confirmed';
      return { ...orderRecord(order), budget_check };
    },
  ),
];
