import type { Locator, Page } from '@playwright/test';
import { expect, front, isAt, settled, test } from './app.ts';
import { openBooking } from './hotels.ts';

const tap = (page: Page, name: string | RegExp) => front(page).getByRole('button', { name }).first().click();
const row = (page: Page, name: string) => front(page).locator('ion-item', { hasText: name });
const rooms = (page: Page) => front(page).locator('app-guest-slot');
/** A tap anywhere on the row of a room chooses or edits its guest, also on the label and on the arrow. */
const tapLabel = (room: Locator) => room.click({ position: { x: 8, y: 24 } });
const tapArrow = async (room: Locator) =>
  room.click({ position: { x: (await room.boundingBox())!.width - 8, y: 24 } });
const foot = (page: Page) => front(page).locator('app-room-choice-foot');

async function askForTwo(page: Page): Promise<void> {
  await tap(page, '2间');
  await tapArrow(rooms(page).last());
}

test('two rooms are booked for an old and a new colleague, and a guest keeps their project when picked again', async ({
  page,
  gateway,
}) => {
  await openBooking(page, 'emp-lin-haiyue', 1, '不含早');
  await askForTwo(page);
  await isAt(page, /room-list\/employee$/);
  await row(page, '周予安').click();
  await foot(page).getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('还需要选择1入住人')).toBeVisible();

  await tap(page, '+ 新增员工');
  await front(page).getByRole('textbox', { name: '员工姓名' }).fill('钟灵毓');
  await front(page).getByText('请选择部门').click();
  await row(page, '营销中心').click();
  const departments = page.locator('app-department-modal');
  await departments.getByRole('button', { name: '海外业务部' }).click();
  await departments.getByRole('button', { name: '东南亚组' }).click();
  await departments.getByRole('button', { name: '确定' }).click();
  await front(page).getByRole('textbox', { name: '证件编号' }).fill('320106198904122718');
  await tap(page, '确定');
  await expect(front(page).getByText('错误的身份证号码')).toBeVisible();
  await front(page).getByRole('textbox', { name: '证件编号' }).fill('');
  await front(page).getByRole('button', { name: '确定' }).dblclick();
  await isAt(page, /employee$/);
  expect(await gateway.calls('addEmployeeWithoutCheck')).toHaveLength(1);

  await row(page, '钟灵毓').click();
  await row(page, '许念').click();
  await expect(page.getByText('不可选择更多入住人')).toBeVisible();
  await expect(row(page, '许念').getByRole('checkbox')).not.toBeChecked();
  await gateway.next({ path: 'getEmployeeForTravelInfo', delay: 700 });
  await foot(page).getByRole('button', { name: '确定' }).dblclick();
  await isAt(page, /fill-order$/);
  await expect(rooms(page)).toContainText(['周予安', '钟灵毓']);

  await tapLabel(rooms(page).first());
  await isAt(page, /customer-editor$/);
  await tap(page, '请选择项目');
  await front(page).getByText('HY-2026-006').click();
  await front(page).getByRole('button', { name: '确定' }).dblclick();
  await isAt(page, /fill-order$/);
  await expect(rooms(page).first()).toContainText('关联项目');

  // The user removes a guest and picks the same one again. The project that was selected for this guest must
  // stay.
  await tap(page, '选择入住人');
  await foot(page).getByRole('button', { name: '移除周予安' }).click();
  await tap(page, '周予安');
  await foot(page).getByRole('button', { name: '确定' }).click();
  await expect(rooms(page)).toContainText(['钟灵毓', '关联项目']);
  await tap(page, '选择入住人');
  // The name of the other guest moves to the place of the removed one.
  await foot(page).getByRole('button', { name: /^移除/ }).first().dblclick();
  await expect(foot(page).getByRole('button', { name: /^移除/ })).toHaveCount(1);
  await tap(page, '返回');
  await expect(rooms(page)).toContainText(['钟灵毓', '周予安']);
});

test('a traveller who was edited but not selected gets no room', async ({ page, gateway, troubles }) => {
  troubles.expect('姓名不符');
  await openBooking(page, 'emp-lin-member', 1, '不含早');
  await askForTwo(page);
  await isAt(page, /hotel-traveller-list$/);
  const [first, second, third] = ['孙晓岚', '曾国平', '欧阳思远'];
  await row(page, first).getByRole('checkbox').click();
  await row(page, second).getByRole('checkbox').click();

  await tap(page, `编辑${third}`);
  const field = front(page).getByRole('textbox', { name: '中文姓名' });
  await field.fill('Li');
  await tap(page, '保存');
  await expect(front(page).getByText('只能输入中文')).toBeVisible();
  await field.fill('司马相如');
  await gateway.next({ path: 'traveller/update', envelope: { code: 1201, message: '姓名不符' } });
  await tap(page, '保存');
  await expect(page.getByText('姓名不符')).toBeVisible();
  await front(page).getByRole('button', { name: '保存' }).dblclick();
  await isAt(page, /hotel-traveller-list$/);
  await expect(row(page, '司马相如')).toBeVisible();
  await expect(foot(page).getByRole('button', { name: /^移除/ })).toHaveText([first, second]);

  await tap(page, '新增常用旅客');
  await tap(page, '改填英文姓名');
  await front(page)
    .getByRole('textbox', { name: /Surname/ })
    .fill('MILLER');
  await front(page)
    .getByRole('textbox', { name: /Given name/ })
    .fill('ANNA MARIE');
  await tap(page, '保存');
  await expect(row(page, 'MILLER/ANNA MARIE')).toBeVisible();
  await settled(page);
  await foot(page).getByRole('button', { name: '确定' }).dblclick();
  await isAt(page, /fill-order$/);
  await expect(rooms(page)).toContainText([first, second]);

  await tapArrow(rooms(page).first());
  await front(page).getByRole('textbox', { name: '中文姓名' }).fill('上官婉儿');
  await tap(page, '保存');
  await isAt(page, /fill-order$/);
  await expect(rooms(page)).toContainText(['上官婉儿', second]);
});
