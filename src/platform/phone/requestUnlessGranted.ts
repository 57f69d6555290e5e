/** Android pauses and resumes the app at every request, also for what it has granted already. */
export async function requestUnlessGranted<T extends { granted: boolean }>(
  read: () => Promise<T>,
  request: () => Promise<T>,
): Promise<T> {
  const known = await read();
  return known.granted ? known : request();
}
