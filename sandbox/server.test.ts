import { buildServer } from './server';

test('x', async () => {
  const server = buildServer({ webFolder: 'no such folder' });
  const url = await server.listen({ port: 0 });
  console.log(
    url,
    fetch.toString().slice(0, 200),
    FormData.toString().slice(0, 100),
    typeof Response,
    setTimeout.toString().slice(0, 50),
  );
  console.log(await (await fetch(`${url}/health`)).json());
  await server.close();
});
