import type { Page } from '@playwright/test';

interface Fiber {
  return: Fiber | null;
  memoizedProps?: { navigation?: { navigate(route: string, params: object): void } } | null;
}

/** For a route that no button and no link leads to: borrows the navigation of the tabs from React. */
export async function goTo(page: Page, route: string, params: object): Promise<void> {
  await page.getByTestId('tab-swipe').evaluate(
    (tab, to) => {
      let fiber: Fiber | null = Object.entries(tab).find(([key]) => /^__reactFiber/.test(key))?.[1];
      while (fiber && !fiber.memoizedProps?.navigation) fiber = fiber.return;
      fiber!.memoizedProps!.navigation!.navigate(to.route, to.params);
    },
    { route, params },
  );
}
