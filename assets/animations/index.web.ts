// Written by `npm run pictures`.

export const animations = {
  confetti: () => require('./confetti.lottie'),
  loader: () => require('./loader.lottie'),
  victory: () => require('./victory.lottie'),
};
