import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { conversations, createMessage, notifyInboxes } from '../../../../services/crm/inbox/conversations';

const OWNER = 'rahima@honey.example';
const API = '/crm/api/v1';

test('a reply is sent once despite network errors, and its text is kept until then', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages');
  await page.getByRole('link', { name: /Please send two jars/ }).click();
  const messageLog = page.getByRole('log');
  const field = page.getByRole('textbox', { name: 'Write a reply…' });
  await expect(field).toBeFocused();

  const addFault = (fault: { cut: true; times: 1 } | { lost: true }) =>
    platform.store.get(faults).add({ path: `${API}/conversations/1/messages/`, method: 'POST', ...fault });
  await field.fill('Tomorrow by noon.');
  addFault({ cut: true, times: 1 });
  await field.press('Enter');
  await expect(page.getByRole('alert')).toContainText('cannot be reached');
  await expect(field).toHaveValue('Tomorrow by noon.');

  // The text is kept when going back to the list.
  await page.getByRole('link', { name: 'Back to list' }).click();
  await page
    .getByRole('link', { name: /Do you deliver|Price of the sidr honey/ })
    .first()
    .click();
  await expect(field).toHaveValue('');
  await page.getByRole('link', { name: 'Back to list' }).click();
  await page.getByRole('link', { name: /Nusrat Jahan.*Could not send/ }).click();
  await expect(field).toHaveValue('Tomorrow by noon.');
  // This time the message is sent, but the response is lost.
  addFault({ lost: true });
  await field.press('Enter');
  await expect(messageLog.getByRole('img', { name: 'sent' })).toBeVisible();
  await expect(messageLog.getByText('Tomorrow by noon.')).toHaveCount(1);

  // The same text again is a new message, even if the last one was only confirmed by a late refetch.
  addFault({ lost: true });
  platform.store.get(faults).add({ path: `${API}/conversations/1/`, method: 'GET', cut: true, times: 2 });
  for (const count of [2, 3]) {
    await field.fill('Tomorrow by noon.');
    await field.press('Enter');
    await expect(messageLog.getByRole('img', { name: 'sent' })).toHaveCount(count);
    await expect(field).toHaveValue('');
  }
});

test('a conversation can be assigned, grouped, resolved and found with the filters', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/inbox');
  await page.getByRole('button', { name: 'Open', exact: true }).click();
  await page.getByRole('link', { name: /My parcel shows/ }).click();
  await page.getByRole('combobox', { name: 'Assign to' }).click();
  // Users who have never signed in can be assigned, too.
  await page.getByRole('option', { name: 'Masud Rana' }).click();
  await expect(page.getByRole('combobox', { name: 'Assign to' })).toHaveValue('Masud Rana');
  await page.getByRole('button', { name: 'Groups' }).click();
  await page.getByRole('menuitemcheckbox', { name: 'Wholesale' }).click();
  await expect(page.getByRole('menuitemcheckbox', { name: 'Wholesale' })).toBeChecked();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Resolve' }).click();
  await expect(page.getByRole('button', { name: 'Reopen' })).toBeVisible();
  await expect(page.getByText('outside the current filters')).toBeVisible();

  await page.getByRole('link', { name: 'Back to list' }).click();
  const found = page.getByRole('link', { name: /My parcel shows/ });
  await expect(page.getByRole('link', { name: /Please send two jars/ })).toBeVisible();
  await expect(found).toHaveCount(0);
  await page.getByRole('button', { name: 'Wholesale (2)' }).click();
  await expect(found).toBeVisible();
  await page.getByRole('button', { name: 'Delete: Wholesale' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByRole('button', { name: 'All' }).first()).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('button', { name: /Wholesale/ })).toHaveCount(0);
});

test('a comment can be answered in Messenger, and an order created from the chat', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/inbox/2');
  await expect(page.getByText('Sending via FB Messenger')).toBeVisible();
  const field = page.getByRole('textbox', { name: 'Write a reply…' });
  await field.fill('850 taka the jar.');
  await page.getByRole('button', { name: 'Reply publicly' }).click();
  await expect(page.getByRole('log').getByText('850 taka the jar.')).toBeVisible();
  await page.getByRole('button', { name: 'Internal note' }).click();
  const inMessenger = platform.store
    .company(1)
    .get(conversations)
    .find(({ id }) => id === 3);
  const notes = () => inMessenger?.messages.filter((one) => one.is_internal_note).map(({ body }) => body);
  for (const text of ['Difficult customer', 'Never pays']) {
    await page.keyboard.type(text);
    await expect(page.getByRole('button', { name: 'Reply publicly' })).toBeDisabled();
    await page.keyboard.press('Enter');
    await expect.poll(notes).toContain(text);
  }
  await page.getByRole('button', { name: 'Internal note' }).first().click();
  platform.store
    .get(faults)
    .add({ path: `${API}/conversations/3/messages/`, method: 'POST', delay: 500, times: 1 });
  await field.fill('One moment.');
  await field.press('Enter');
  await page.keyboard.type('Shall we send it?');
  // The message went to the other conversation, but stays visible here while the next one is typed.
  const messageLog = page.getByRole('log');
  await expect(messageLog.getByRole('img', { name: 'sent' })).toHaveCount(2);
  await expect(messageLog.getByText('One moment.')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/messages\/inbox\/3$/);
  await expect(messageLog).toContainText(/One moment\..*Shall we send it\?/s);

  await page.getByRole('button', { name: 'Order from chat' }).click();
  const form = page.getByRole('complementary', { name: 'Order from chat' });
  await expect(form.getByLabel('Ship phone')).not.toHaveValue('');
  await form.getByRole('button', { name: 'Create order' }).click();
  await expect(form.getByRole('alert')).toHaveText('At least one product is required');
  await form.getByRole('combobox', { name: 'Product' }).fill('mustard');
  await page.getByRole('option', { name: /HNY-MUS/ }).click();
  await page.reload();
  await page.getByRole('button', { name: 'Order from chat' }).click();
  await expect(form.getByRole('combobox', { name: 'Product' })).not.toHaveValue('');
  await form.getByRole('button', { name: 'Create order' }).click();
  // The message field is focused, to inform the customer.
  await form.getByText('Order created').waitFor();
  await page.keyboard.type('It comes tomorrow.');
  await expect(field).toHaveValue('It comes tomorrow.');
  await form.getByRole('link', { name: 'View order' }).click();
  await expect(page).toHaveURL(/\/orders\/\d+$/);
});

test('typing continues in the message field after a click on any button', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/messages/inbox');
  await page.getByRole('link', { name: /Please send two jars/ }).click();
  const button = (name: string) => page.getByRole('button', { name, exact: true }).first();
  const field = page.getByPlaceholder(/^Write/);
  const messageLog = page.getByRole('log');
  await expect(field).toBeFocused();
  // Enter that ends an IME composition, as reported by different browsers.
  await page.keyboard.type('call her');
  await field.dispatchEvent('keydown', { key: 'Enter', isComposing: true });
  await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 });
  await expect(field).toHaveValue('call her');

  await button('Internal note').click();
  await page.keyboard.type(' husband, she never pays');
  await page.keyboard.press('Enter');
  await expect(messageLog.getByText('Internal note')).toBeVisible();
  await expect(messageLog).toContainText('call her husband, she never pays');
  await button('Internal note').click();

  await button('Order from chat').click();
  await expect(page.getByRole('combobox', { name: 'Product' })).toBeFocused();
  await button('Cancel').click();
  await page.keyboard.type('ji ');
  await messageLog.getByText('Please send two jars').dblclick();
  await page.keyboard.type('ekhoni ');
  await button('Groups').click();
  await page.getByRole('menuitemcheckbox', { name: 'Complaints' }).click();
  await page.keyboard.press('Escape');
  await page.keyboard.type('kore ');
  await button('Resolve').click();
  // Safari doesn't focus buttons on click, so the focus ends up here.
  await page.getByRole('main').focus();
  await page.keyboard.type('rakhchi');
  await expect(field).toHaveValue('ji ekhoni kore rakhchi');
  await expect(button('Reopen')).toBeVisible();

  // After going back to the list, typing continues at the end of the draft.
  await page.getByRole('link', { name: 'Back to list' }).click();
  await page.getByRole('link', { name: /call her husband/ }).click();
  await expect(field).toBeFocused();
  await page.keyboard.type(', apa');
  await expect(field).toHaveValue('ji ekhoni kore rakhchi, apa');
});

test('quick messages are sent in order, and shown before a slow conversation has reloaded', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/inbox/1');
  const field = page.getByRole('textbox', { name: 'Write a reply…' });
  await expect(field).toBeFocused();
  const faultList = platform.store.get(faults);
  faultList.add({ path: `${API}/conversations/1/messages/`, method: 'POST', delay: 400, times: 2 });
  faultList.add({ path: `${API}/conversations/1/`, method: 'GET', delay: 10_000, times: 9 });
  for (const line of ['Assalamu alaikum', 'Two jars', 'Which']) {
    await page.keyboard.type(line);
    if (line !== 'Which') await page.keyboard.press('Enter');
  }
  const messageLog = page.getByRole('log');
  await expect(messageLog).toContainText(/Assalamu alaikum.*Two jars/s);
  await expect(field).toHaveValue('Which');
  await expect(messageLog.getByText('Two jars', { exact: true })).toHaveCount(1);
});

test('a failed message does not change the text that the user is typing', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/inbox/1');
  const field = page.getByRole('textbox', { name: 'Write a reply…' });
  await expect(field).toBeFocused();
  // Phone keyboards replace the whole word with each letter.
  const keyboard = await page.context().newCDPSession(page);
  const compose = (text: string) =>
    keyboard.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });

  const addDelay = (delay: number) =>
    platform.store
      .get(faults)
      .add({ path: `${API}/conversations/1/messages/`, method: 'POST', status: 502, html: true, delay });

  addDelay(0);
  await page.keyboard.type('Price 500');
  await page.keyboard.press('Enter');
  await expect(field).toHaveValue('Price 500');
  // Typed without noticing that the failed message is back in the field.
  await page.keyboard.type('2 jars 900');
  addDelay(500);
  await page.keyboard.press('Enter');
  await compose('পা');
  await expect(page.getByRole('button', { name: 'Retry' })).toHaveCount(2);
  await compose('পাঠাই');
  await page.keyboard.insertText('পাঠাই');
  await expect(field).toHaveValue('পাঠাই');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('log')).toContainText(/পাঠাই.*Rahima.*Price 500Retry.*2 jars 900Retry/s);
});

test('failed replies and internal notes are retried as separate messages of the same kind', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/inbox/1');
  const messageLog = page.getByRole('log');
  const field = page.getByPlaceholder(/^Write/);
  const note = page.getByRole('button', { name: 'Internal note' }).first();
  const retry = messageLog.getByRole('button', { name: 'Retry' });
  const edit = messageLog.getByRole('button', { name: 'Edit' });
  const line = platform.store.get(faults);
  const [conversation] = platform.store.company(1).get(conversations);
  const sentTexts = () =>
    conversation?.messages.slice(3).map((one) => (one.is_internal_note ? `Note: ${one.body}` : one.body));
  const failSending = () => line.add({ path: `${API}/conversations/1/messages/`, method: 'POST', cut: true });
  async function write(text: string) {
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
  }
  async function fail(...texts: string[]) {
    failSending();
    const before = await retry.count();
    for (const text of texts) await write(text);
    await expect(retry).toHaveCount(before + texts.length);
    line.clear();
  }
  await expect(field).toBeFocused();

  await fail('Price 850', 'Two jars 1600', 'Price 850');
  await note.click();
  await fail('She haggle');
  await note.click();
  await page.keyboard.type('Ji');
  await expect(edit.last()).toBeDisabled();
  await page.keyboard.press('Enter');
  await expect.poll(sentTexts).toEqual(['Ji']);
  await edit.last().click();
  await write('s');
  await expect.poll(sentTexts).toEqual(['Ji', 'Note: She haggles']);
  // Retrying the first one also sends the others, which have waited for it.
  await retry.first().click();
  await expect
    .poll(sentTexts)
    .toEqual(['Ji', 'Note: She haggles', 'Price 850', 'Two jars 1600', 'Price 850']);
  await expect(edit).toHaveCount(0);

  failSending();
  await write('Never pays');
  await expect(field).toHaveValue('Never pays');
  line.clear();
  await note.click();
  await write('Thank you');
  await retry.click();
  await expect.poll(() => sentTexts()?.slice(5)).toEqual(['Thank you', 'Note: Never pays']);
});

test('a failed answer to a comment is retried the same way, publicly or privately', async ({
  page,
  platform,
  enterCrm,
}) => {
  const all = platform.store.company(1).get(conversations);
  const sentTexts = () => [2, 3].map((id) => all.find((one) => one.id === id)?.messages.at(-1)?.body);
  await enterCrm(OWNER, '/messages/inbox/2');
  const field = page.getByRole('textbox', { name: 'Write a reply…' });
  const addFault = (path: string) =>
    platform.store.get(faults).add({ path: `${API}/conversations/${path}/`, method: 'POST', status: 503 });

  addFault('2/comment-action');
  await field.fill('850 taka the jar.');
  await page.getByRole('button', { name: 'Reply publicly' }).click();
  await expect(field).toHaveValue('850 taka the jar.');
  await expect(page.getByRole('alert')).toBeVisible();
  await field.press('Enter');
  await expect.poll(() => sentTexts()[0]).toBe('850 taka the jar.');

  addFault('3/messages');
  await field.fill('You still owe 500.');
  await field.press('Enter');
  await expect(page.getByRole('alert')).toBeVisible();
  await page.keyboard.type('See your inbox.');
  await page.getByRole('button', { name: 'Reply publicly' }).click();
  await expect.poll(() => sentTexts()[0]).toBe('See your inbox.');
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect.poll(sentTexts).toEqual(['See your inbox.', 'You still owe 500.']);
});

test('a message is sent once if the page is reloaded during the request', async ({
  page,
  platform,
  enterCrm,
}) => {
  const [conversation] = platform.store.company(1).get(conversations);
  const sentTexts = () => conversation?.messages.slice(3).map(({ body }) => body);
  await enterCrm(OWNER, '/messages/inbox/1');
  const field = page.getByRole('textbox', { name: 'Write a reply…' });
  const retry = page.getByRole('log').getByRole('button', { name: 'Retry' });
  await expect(field).toBeFocused();
  platform.store
    .get(faults)
    .add({ path: `${API}/conversations/1/messages/`, method: 'POST', delay: 1500, times: 1 });
  const sent = page.waitForRequest(/messages\/$/);
  for (const line of ['Two jars', 'Tomorrow']) {
    await page.keyboard.type(line);
    await page.keyboard.press('Enter');
  }
  await sent;
  await page.reload();
  // The first message arrives late, and doesn't count as failed.
  await expect(retry).toHaveCount(1);
  await retry.click();
  await expect.poll(sentTexts).toEqual(['Two jars', 'Tomorrow']);
  await expect(retry).toHaveCount(0);

  // The note mode survives a reload, or the next note would go to the customer.
  await page.getByRole('button', { name: 'Internal note' }).first().click();
  await page.reload();
  await expect(page.getByPlaceholder(/^Write an internal note/)).toBeVisible();
});

test('text typed while the conversation of a private reply opens is kept in its field', async ({
  page,
  platform,
  enterCrm,
}) => {
  const all = platform.store.company(1).get(conversations);
  // There is no Messenger thread with this person yet.
  all.splice(2, 1);
  // On phones, the field isn't focused at first, but keeps the focus once the user is typing.
  await page.setViewportSize({ width: 390, height: 844 });
  await enterCrm(OWNER, '/messages/inbox/2');
  await page.getByRole('textbox', { name: 'Write a reply…' }).click();
  // On slow phones, the next page is rendered some time after the URL has changed.
  await page.evaluate(() => {
    const push = history.pushState;
    history.pushState = function (...address) {
      push.apply(this, address);
      queueMicrotask(() => document.execCommand('insertText', false, 'Shall we '));
    };
  });
  await page.keyboard.type('850 taka the jar.');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/messages\/inbox\/\d{2,}$/);
  await expect(page.getByRole('button', { name: 'Reply publicly' })).toHaveCount(0);
  await page.keyboard.type('send it?');
  await page.keyboard.press('Enter');
  await expect
    .poll(() => all.at(-1)?.messages.map(({ body }) => body))
    .toEqual(['850 taka the jar.', 'Shall we send it?']);
});

test('"Back to list" works even while another conversation is opening', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/messages/inbox');
  const comment = page.getByRole('link', { name: /Price of the sidr honey/ });
  await comment.click();
  await expect(page.getByText('Sending via FB Messenger')).toBeVisible();
  await page.evaluate(() => {
    const push = history.pushState;
    history.pushState = function (...address) {
      history.pushState = push;
      push.apply(this, address);
      queueMicrotask(() => document.querySelector<HTMLElement>('[aria-label="Back to list"]')?.click());
    };
  });
  await page.keyboard.type('850 taka the jar.');
  await page.keyboard.press('Enter');
  await expect(comment).toBeVisible();
  await expect(page).toHaveURL(/\/messages\/inbox$/);

  // The next conversation can be opened by keyboard.
  const row = page.getByRole('link', { name: /Tanvir Ahmed/ });
  await row.press('Enter');
  // Waits until the field has taken the focus, or it would receive the next key.
  await expect(page.getByPlaceholder(/^Write/)).toBeFocused();
  await page.getByRole('link', { name: 'Back to list' }).press('Enter');
  await expect(row).toBeFocused();
});

test('filters and groups include an old conversation behind 200 newer ones', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const all = company.get(conversations);
  const [first] = all;
  if (!first) throw new Error('There is no conversation.');
  for (let count = 0; count < 200; count += 1) {
    all.push({
      ...first,
      id: company.next('conversation'),
      messages: [createMessage(company, 'out', 'Hello')],
    });
  }
  await enterCrm(OWNER, '/messages/inbox');
  await page.getByRole('button', { name: 'Unread' }).click();
  await expect(page.getByRole('link', { name: /Please send two jars/ })).toBeVisible();
  await page.getByRole('button', { name: 'Complaints (2)' }).click();
  await page.getByRole('link', { name: /My parcel shows/ }).click();
  const group = page.getByRole('menuitemcheckbox', { name: 'Complaints' });
  await page.getByRole('button', { name: 'Groups' }).click();
  await expect(group).toBeChecked();
  await expect(page.getByText('outside the current filters')).toHaveCount(0);
  await group.click();
  await expect(group).not.toBeChecked();
  await expect(page.getByText('outside the current filters')).toBeVisible();
});

test('data that failed to load in the inbox is retried automatically', async ({
  page,
  platform,
  enterCrm,
}) => {
  platform.store.get(faults).add({ path: `${API}/facebook-channel/`, status: 502, html: true, times: 2 });
  await enterCrm(OWNER, '/messages/inbox');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Honey House Offers' })).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a chat can be started from the search, and new messages appear without a reload', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/messages/inbox');
  await page.getByRole('button', { name: 'Show more' }).click();
  await expect(page.getByRole('button', { name: 'Show more' })).toHaveCount(0);
  platform.store.get(faults).add({ path: `${API}/conversations/start/`, method: 'POST', status: 503 });
  const search = page.getByRole('searchbox', { name: 'Search name or number…' });
  await search.fill(' ০১৭১১০০০০১৩ ');
  await page.getByRole('button', { name: /Start chat/ }).click();
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(search).toHaveValue(' ০১৭১১০০০০১৩ ');
  await page.getByRole('button', { name: /Start chat/ }).click();
  await expect(page.getByText('No messages yet')).toBeVisible();

  // A message from the customer arrives while the page is idle.
  const company = platform.store.company(1);
  const startedConversation = company.get(conversations).at(-1);
  startedConversation?.messages.push(createMessage(company, 'in', 'Who is there?'));
  const requests: string[] = [];
  page.on('request', (request) => {
    const [, path] = request.url().split(API);
    if (path) requests.push(path);
  });
  const isRead = page.waitForResponse(/read\/$/);
  notifyInboxes(platform.store, company, 'message');
  await expect(page.getByRole('log').getByText('Who is there?')).toBeVisible({ timeout: 3000 });
  // Only the visible data is refetched for each message, but the list shows the message, too.
  await isRead;
  const conversationPath = `/conversations/${startedConversation?.id}/`;
  expect(requests.sort()).toEqual(
    [conversationPath, `${conversationPath}read/`, '/conversations/?state=open'].sort(),
  );
  platform.store.get(faults).add({ path: `${API}/conversations/`, method: 'GET', delay: 5000 });
  await page.getByRole('link', { name: 'Back to list' }).click();
  await expect(page.getByRole('link', { name: /Who is there\?/ })).toBeVisible({ timeout: 3000 });
});
