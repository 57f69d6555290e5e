import type { Page } from '@playwright/test';

const megabytes = (bytes: number) => `${(bytes / 1e6).toFixed(1)} MB`;

/** What the page still holds when the garbage is gone, in its scripts and in the browser. */
export async function measureMemory(page: Page) {
  const browser = await page.context().newCDPSession(page);
  // A node is freed only by the collection after that of its script's object.
  for (let round = 0; round < 3; round++) await browser.send('HeapProfiler.collectGarbage');
  const { usedSize, embedderHeapUsedSize } = await browser.send('Runtime.getHeapUsage');
  const { jsEventListeners: listeners } = await browser.send('Memory.getDOMCounters');
  await browser.detach();
  const text = `${megabytes(usedSize)} of scripts, ${megabytes(embedderHeapUsedSize)} of the browser, ${listeners} listeners`;
  return { heap: usedSize + embedderHeapUsedSize, listeners, text };
}
