import { buildServer } from './server';

async function start() {
  const server = buildServer();
  const port = Number(process.env.PORT ?? 8000);
  await server.listen({ port, host: process.env.HOST ?? 'localhost' });
  console.log(`\nThe game is at http://localhost:${port}\n`);
}

start().catch((error: Error) => {
  console.error(`✗ ${error.message}`);
  process.exitCode = 1;
});
