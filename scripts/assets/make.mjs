// Makes the app's own pictures, sounds and videos again: node scripts/assets/make.mjs [icons …]
import { main } from '../lib/run.mjs';
import { makeIcons } from './icon.mjs';
import { makeEmptyStates } from './emptyStates.mjs';
import { makeFilms } from './films.mjs';
import { makeSounds } from './sounds.mjs';
import { withStudio } from './studio.mjs';

const MAKERS = {
  icons: () => withStudio(makeIcons),
  illustrations: () => withStudio(makeEmptyStates),
  sounds: makeSounds,
  videos: () => withStudio(makeFilms),
};

main(async () => {
  // The first two entries of argv are node and this script. Without names, every maker runs in the
  // order of the keys above.
  const wanted = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(MAKERS);
  for (const name of wanted) {
    if (!MAKERS[name])
      throw new Error(`There is no "${name}", only ${Object.keys(MAKERS).join(', ')}`);
    console.log(`• ${name}`);
    // One maker at a time: a wrong name stops the run only at its turn, after the earlier ones
    // have written their files.
    await MAKERS[name]();
  }
});
