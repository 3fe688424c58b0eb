import { expect, test } from '../../../e2e/fixtures';

test('Enter takes who was found, by whatever, and keeps who was chosen', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/entries/new');
  const party = page.getByRole('combobox', { name: 'Party' });
  const label = { mart: 'Shapla Mini Mart · 01910444321', valley: /^Green Valley/ };
  for (const [typed, shown, taken] of [
    ['shapla', /^Shapla/, label.mart],
    // Says what is chosen: the list shows everybody.
    [label.mart, /Agora/, label.mart],
    [' ', /Agora/, label.mart],
    // By the e-mail address, which no choice shows.
    ['accounts2@', label.valley, label.valley],
  ] as const) {
    await party.clear();
    await party.pressSequentially(typed);
    await expect(page.getByRole('option', { name: shown }).first()).toBeVisible();
    await party.press('Enter');
    await expect(party).toHaveValue(taken);
  }
  // The arrow keys lead back to who is chosen.
  await party.clear();
  await party.pressSequentially('01910');
  await expect(page.getByRole('option', { name: /Agora/ })).toBeVisible();
  await party.press('ArrowDown');
  await expect(page.getByRole('option', { name: label.valley })).toHaveAttribute('data-combobox-selected');
  await party.press('Enter');
  await expect(party).toHaveValue(label.valley);
});
