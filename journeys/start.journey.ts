import { expect, test } from './support'

test('the app comes up at home, and again after a reload', async ({ app, page }) => {
  await app.isAt('pages/index/home')
  await page.reload()
  await app.isAt('pages/index/home')
  await expect(page.getByRole('navigation')).toBeVisible()
})
