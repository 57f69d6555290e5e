/**
 * The sandbox: a small local server that speaks the real API, so that the game can be played, seen
 * and tested without a phone or an account. It keeps everything in memory.
 *
 *   tsx sandbox/index.ts [folder of the browser app]
 *
 * PORT sets the port. Only this machine is served unless HOST says otherwise. What can be switched
 * on and off while it runs is listed on the page /sandbox.
 */
import { buildServer } from './server';

async function start() {
  const webFolder = process.argv[2];
  const server = buildServer({ webFolder });
  const port = Number(process.env.PORT || 8000);
  await server.listen({ port, host: process.env.HOST || 'localhost' });
  if (webFolder) console.log(`\n  The game:      http://localhost:${port}`);
  console.log(`  Its switches:  http://localhost:${port}/sandbox\n`);
}

start().catch((error: NodeJS.ErrnoException) => {
  const cure = error.code === 'EADDRINUSE' ? '. The setting PORT names another port.' : '';
  console.error(`✗ ${error.message}${cure}`);
  process.exitCode = 1;
});
