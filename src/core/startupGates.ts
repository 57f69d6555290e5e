/** A latch that opens once in a process and never closes, so that start-up prompts come in order. */
function createGate() {
  let resolve: () => void;
  const promise = new Promise<void>((done) => (resolve = done));
  return { promise, open: () => resolve() };
}

const appLoad = createGate();
const fictionNotice = createGate();
const att = createGate();

export const appLoadCompletePromise = appLoad.promise;
export const markAppLoadComplete = appLoad.open;

export const fictionNoticeCompletePromise = fictionNotice.promise;
export const markFictionNoticeComplete = fictionNotice.open;

export const attCompletePromise = att.promise;
export const markATTComplete = att.open;
