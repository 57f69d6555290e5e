/*
 * Builds the bundle named by the first argument and prints the command's output.
 */
import { bundle } from './lib/bundle.mjs';
import { main } from './lib/run.mjs';

main(async () => console.log(await bundle(process.argv[2])));
