// Acorn Drop: the player aims and drops acorns through the pegs into the baskets. Their points fill the stages, and each
// stage pays a prize and brings another board. One won level pays some acorns; the event's configuration says how many.
//
// What counts is decided and saved in the moment of the drop: the whole fall is worked out at once, and what the player
// then sees is a replay. So an acorn that is in the air when the game is closed has already earned its points.
//
// After a change, sign the script again: dotnet run --project tools/Scripts

// ---- The rules ----

// What each basket is worth, for each board.
const BASKETS = [[1, 3, 5, 3, 1], [1, 5, 3, 2, 1], [5, 2, 1, 2, 5], [1, 2, 3, 5, 1], [2, 5, 1, 5, 2], [5, 1, 3, 1, 5]];

// Pegs by their colours (b, g, v, y), and toadstools (T), which throw an acorn far.
const BOARDS = [
  [
    '..b...b...b...b..',
    'g...g...g...g...g',
    '..b...b...b...b..',
    'g...g...g...g...g',
    '..b...b...b...b..',
    'g...g...g...g...g',
    '..b...b...b...b..',
  ],
  [
    '....v...v...v....',
    '..b...b...b...b..',
    'v...v.......v...v',
    '..b.....T.....b..',
    'v...v.......v...v',
    '..b...b...b...b..',
    'v...v...v...v...v',
  ],
  [
    'y...y...y...y...y',
    '..g...g...g...g..',
    'T...g...y...g...T',
    '..g...y...y...g..',
    '....y...g...y....',
    '..y...g...g...y..',
    'y...g.......g...y',
  ],
  [
    '......b...b......',
    '....b...v...b....',
    '..b...v...v...b..',
    'b...v...T...v...b',
    '..b...v...v...b..',
    '....b...v...b....',
    '..T...b...b...T..',
  ],
  [
    '..g...y...y...g..',
    'g...T.......T...g',
    '..y...g...g...y..',
    'y...g...y...g...y',
    '..g...y...y...g..',
    'g...y...T...y...g',
    '..y...g...g...y..',
  ],
  [
    'v...y...v...y...v',
    '..v...T...T...v..',
    'y...v.......v...y',
    '..y...v...v...y..',
    'v...T...y...T...v',
    '..v...y...y...v..',
    'y...v...v...v...y',
  ],
];

/**
 * The letter is also the peg's kind: layOut turns it into a sprite name, so T becomes
 * art.toadstool. A new letter on a board needs an entry here.
 */
const ART = { b: 'peg-blue', g: 'peg-green', v: 'peg-violet', y: 'peg-gold', T: 'toadstool' };

// Lengths on the board, whose middle is 0, 0. Speeds are a second's.
const HALF_CELL = 60, ROW = 140, TOP_ROW = 500, START = 620, BOTTOM = -680, SIDE = 480, BASKET = 208;
/**
 * One step is a sixtieth of a second, so gravity adds 3000 / 60 = 50 to the falling speed at each
 * step. TOUCH is the distance between the middles of acorn and peg at which they meet.
 */
const GRAVITY = 3000, TOUCH = 54, BOUNCE = 0.4, TOADSTOOL_BOUNCE = 0.9, SLOWED = 0.62, STEPS = 60, HEARD = 300;

/**
 * Turns a board's strings into places. Column 8 of the 17 is the middle: column 0 lies at -480 and
 * column 16 at 480, right on the side walls. The rows run from 500 down to 500 - 6 * 140 = -340.
 */
function pegsOf(board) {
  return board.map((row, r) => ({
    y: TOP_ROW - r * ROW,
    pegs: [...row].flatMap((kind, column) => kind === '.' ? [] : [{ x: (column - 8) * HALF_CELL, kind }]),
  }));
}

// Lets an acorn fall. Gives its way, step by step, and the basket that catches it.
function fall(rows, x) {
  // The way holds x and y in turn, so half its length is the number of steps. The hits are numbers
  // of steps in rising order, and onUpdate relies on that order.
  const way = [], hits = [];
  let y = START, vx = (Math.random() - 0.5) * 60, vy = 0;
  // 1200 numbers are 600 steps, or ten seconds of replay. The limit ends the loop even for an
  // acorn that has come to rest on pegs.
  while (y > BOTTOM && way.length < 1200) {
    vy -= GRAVITY / STEPS;
    x += vx / STEPS;
    y += vy / STEPS;
    if (Math.abs(x) > SIDE) {
      x = Math.sign(x) * SIDE;
      // The wall sends an acorn back with at least 120, so a slow one does not cling to it: 200
      // would become 80 and is raised to 120, while 500 becomes 200.
      vx = -Math.sign(x) * Math.max(120, Math.abs(vx) * BOUNCE);
    }
    for (const row of rows) {
      // Rows are 140 apart and a touch reaches 54, so an acorn is near one row at most. This skips
      // the dearer distance test for the pegs of the others.
      if (Math.abs(row.y - y) >= TOUCH) continue;
      for (const peg of row.pegs) {
        const dx = x - peg.x, dy = y - row.y, far = Math.hypot(dx, dy);
        if (far >= TOUCH) continue;
        // An acorn exactly on a peg's middle has no direction, and dividing by 0 would give NaN
        // for the rest of the fall; it is pushed to the right instead. A negative towards means
        // that the acorn is nearing the peg.
        const nx = far ? dx / far : 1, ny = far ? dy / far : 0, towards = vx * nx + vy * ny;
        x = peg.x + nx * TOUCH;
        y = row.y + ny * TOUCH;
        // The acorn has been moved out of the peg by now. If it is already leaving, a bounce would
        // turn its speed back towards the peg.
        if (towards >= 0) continue;
        const bounce = peg.kind === 'T' ? TOADSTOOL_BOUNCE : BOUNCE;
        // The part of the speed that runs into the peg is turned round and weakened. Straight onto
        // the top at -1000, a peg gives -1000 + 1.4 * 1000 = 400 upwards, a toadstool 900. The
        // random push of up to 45 to either side keeps an acorn from balancing there.
        vx = (vx - (1 + bounce) * towards * nx) * SLOWED + (Math.random() - 0.5) * 90;
        vy -= (1 + bounce) * towards * ny;
        // This step's place is not in the way yet, so the present half length is exactly the
        // number it will get. Soft touches stay silent.
        if (towards < -HEARD) hits.push(way.length / 2);
      }
    }
    way.push(x, y);
  }
  // Five baskets of 208 reach from -520 to 520: x = 0 gives 2.5, hence basket 2, and x = 480 gives
  // 4.8, hence basket 4. The bounds keep the result a valid index.
  return { way, hits, basket: Math.max(0, Math.min(4, Math.floor((x + 2.5 * BASKET) / BASKET))) };
}

// ---- The host ----

let host;
/**
 * Operations that have been started but not finished, by the number that host.start gave them.
 * onComplete settles and removes them.
 */
const waiting = new Map();
/**
 * Arguments and answers cross to the host as JSON text. The host is there once the bundle's start
 * has run, so nothing may call before that.
 */
const call = (operation, args = {}) => JSON.parse(host.call(operation, JSON.stringify(args)));
const start = (operation, args) => new Promise((resolve, reject) =>
  waiting.set(host.start(operation, JSON.stringify(args)), { resolve, reject }));

// What is cut short by a closed view or the event's end is no fault of the game.
function attempt(action) {
  // Errors with one of these two messages are dropped and the result is then undefined; others go
  // on to the caller.
  try {
    return action();
  } catch (error) {
    if (!/has ended|no longer alive/.test(error.message)) throw error;
  }
}

// Nor is a second tap on what is opening already.
const quietly = promise => promise.catch(error => {
  // The failure is taken in here in either case, so the promise given back does not reject and
  // needs no further handler.
  if (error.message !== 'cancelled' && !/already open/.test(error.message)) host.reportError(error.message);
});

// ---- The game ----

const parameters = () => call('event.info').parameters;
/**
 * Indices count from 0 and names from 1. The same name serves as the reward's key and as its
 * instance when asking whether it is claimed.
 */
const stageKey = index => `stage${index + 1}`;

/**
 * The points each stage needs, the index of the present stage, and the points gathered within it.
 * When all stages are done, stage equals goals.length, so check it before using it as an index.
 */
let goals, stage, points;

function load() {
  const info = call('progress.info');
  goals = info.stages.map(entry => entry.Goal);
  stage = info.index;
  const saved = call('data.read', { key: 'points' });
  // Points belong to the stage they were saved with. If the host is at another stage by now, they
  // start again from 0.
  points = saved.found && saved.value.stage === stage ? saved.value.points : 0;
}

// The first stage that is done and whose prize waits; -1 for none.
const unclaimed = () => goals.findIndex((_, index) => index < stage && !call('rewards.claimed', { instance: stageKey(index) }));

/**
 * Counts the points of one drop and tells whether they filled the stage. With a goal of 20, 18
 * points and 5 gained, the stage is done and the next begins at 0: the 3 left over are not carried
 * on, though the host is told of all 5.
 */
function earn(gained) {
  const done = points + gained >= goals[stage];
  // This must come before the next line, which moves stage on: the prize belongs to the stage just
  // filled.
  if (done) call('rewards.register', { key: stageKey(stage) });
  [stage, points] = done ? [stage + 1, 0] : [stage, points + gained];
  call('data.write', { key: 'points', value: { stage, points } });
  call('progress.add', { amount: gained });
  return done;
}

function showBadge() {
  const prizes = goals.filter((_, index) => index < stage && !call('rewards.claimed', { instance: stageKey(index) })).length;
  call('badge.set', { attention: stage < goals.length && call('currency.balance') > 0, rewards: prizes });
}

// ---- The page with the board ----

const HINTS = {
  aim: { localizationKey: 'ACORN_DROP_HINT', fallback: 'Drag to aim, let go to drop!' },
  claim: { localizationKey: 'ACORN_DROP_CLAIM', fallback: 'Claim your prize first!' },
  done: { localizationKey: 'ACORN_DROP_DONE', fallback: 'Well done!' },
};

/**
 * Page of the board. A drop settles the result and puts a flight in a free place; onUpdate replays
 * the flights and land ends them. The stage's finish shows on the page when its last acorn lands,
 * though the points are counted long before.
 */
class Board {
  constructor(view) {
    this.view = view;
    // Twenty acorns can be in the air at once; null marks a free place. The index ties together
    // the part acorn.N, two numbers in places and three in turns.
    this.acorns = Array.from({ length: 20 }, () => null);
    this.places = new Float32Array(40);
    this.turns = new Float32Array(60);
    const keys = this.acorns.map((_, i) => `acorn.${i}`);
    // The target is made into text once, because onUpdate sends it with each frame that has a
    // flying acorn.
    const bind = property => JSON.stringify({ view, handle: call('bulk.bind', { view, property, keys }) });
    this.placesTarget = bind('layout.position');
    this.turnsTarget = bind('transform.rotation');
    // Starting at a full second makes the first update set the timer at once.
    this.sinceSecond = 1;
    this.aim = 0;
    // The bar runs over all stages together, so its marks are running totals: goals of 10 and 20
    // give marks at 10 and 30.
    this.do('progress.configure', { key: 'bar', targets: goals.map((_, i) => this.total(i + 1, 0)), evenSpacing: true });
    this.do('progress.set', { key: 'bar', value: this.total(stage, points) });
    call('updates.subscribe', { view, enabled: true });
    this.showAcorns();
    this.showStage();
  }

  do(operation, args) {
    return call(operation, { view: this.view, ...args });
  }

  total(stages, more) {
    return goals.slice(0, stages).reduce((sum, goal) => sum + goal, 0) + more;
  }

  // Either a prize waits to be taken, or the board of the present stage is open.
  showStage() {
    // The oldest unclaimed prize goes first, even if later stages are done. With none waiting,
    // shown is the present stage, or goals.length when all are done, which has no prize to
    // present.
    const prize = unclaimed(), shown = prize >= 0 ? prize : stage;
    this.claiming = prize;
    this.isOpen = prize < 0 && stage < goals.length;
    this.do('object.active', { key: 'prizeRow', value: shown < goals.length });
    this.do('object.active', { key: 'claim', value: prize >= 0 });
    this.do('object.active', { key: 'more', value: stage < goals.length });
    if (shown < goals.length) this.do('rewards.present', { key: 'prize', source: 'catalog', rewardKey: stageKey(shown) });
    this.do('text.localize', { key: 'hint', ...HINTS[stage >= goals.length ? 'done' : prize >= 0 ? 'claim' : 'aim'] });
    // After the last stage its board stays, and beyond six stages the boards begin again: index 7
    // takes board 1.
    this.layOut(Math.min(shown, goals.length - 1) % BOARDS.length);
  }

  layOut(board) {
    this.baskets = BASKETS[board];
    this.rows = pegsOf(BOARDS[board]);
    const pegs = this.rows.flatMap(row => row.pegs.map(peg => ({ ...peg, y: row.y })));
    const commands = this.baskets.map((value, i) => ({ operation: 'text.set', key: `value.${i}`, value: String(value) }));
    // The page has 56 peg parts. Those a board does not need are switched off, since the board
    // before may have used them. Pegs beyond 56 would still turn acorns aside in fall, but unseen.
    for (let i = 0; i < 56; i++) {
      const key = `peg.${i}`, peg = pegs[i];
      commands.push({ operation: 'object.active', key, value: !!peg });
      if (!peg) continue;
      const size = peg.kind === 'T' ? 120 : 84;
      commands.push(
        { operation: 'image.sprite', key, sprite: `art.${ART[peg.kind]}` },
        { operation: 'layout.size', key, x: size, y: size },
        { operation: 'layout.position', key, x: peg.x, y: peg.y });
    }
    this.do('view.batch', { commands });
  }

  showAcorns() {
    this.do('text.set', { key: 'acorns', value: String(call('currency.balance')) });
    showBadge();
  }

  onInput({ key, kind, localX }) {
    if (key === 'close') this.do('view.close');
    else if (key === 'claim') this.claim();
    else if (key === 'get') this.offer();
    else if (key === 'board') {
      this.aimAt(localX);
      if (kind === 'pointerUp') attempt(() => this.drop());
    }
  }

  aimAt(x) {
    // The aim may go out to the walls while the squirrel stops at 340: a touch at 600 aims at 480.
    this.aim = Math.max(-SIDE, Math.min(SIDE, x));
    this.do('layout.position', { key: 'squirrel', x: Math.max(-340, Math.min(340, this.aim)), y: -60 });
  }

  drop() {
    const free = this.acorns.indexOf(null);
    // Tested before paying, so that no acorn is spent when the board is closed or all places are
    // taken.
    if (!this.isOpen || free < 0) return;
    if (!call('currency.spend', { amount: 1 })) {
      call('currency.unavailable');
      return this.offer();
    }
    const flight = fall(this.rows, this.aim);
    flight.time = flight.heard = 0;
    flight.last = flight.way.length / 2 - 1;
    flight.points = this.baskets[flight.basket];
    flight.isLast = earn(flight.points);
    // earn has already moved stage and points on. The bar's value is kept with the flight, so that
    // a landing does not give away acorns dropped later.
    flight.shown = flight.isLast ? this.total(stage, 0) : this.total(stage, points);
    // A filled stage takes no more acorns while its last one falls; showStage opens the board
    // again.
    this.isOpen = !flight.isLast;
    this.acorns[free] = flight;
    this.do('object.active', { key: `acorn.${free}`, value: true });
    this.showAcorns();
  }

  onUpdate(seconds) {
    this.sinceSecond += seconds;
    if (this.sinceSecond >= 1) {
      this.sinceSecond = 0;
      const { endTime, now } = call('event.info');
      this.do('timer.set', { key: 'timer', seconds: (endTime - now) / 1000 });
    }
    const { acorns, places, turns } = this;
    let isAny = false, isHeard = false;
    for (let i = 0; i < acorns.length; i++) {
      const flight = acorns[i];
      if (!flight) continue;
      isAny = true;
      flight.time += seconds;
      // The replay follows time, not frames: after 0.5 seconds it is at step 30, whose x and y are
      // at 60 and 61. A late frame stops at the last step.
      const { way, last } = flight, step = Math.min(last, Math.floor(flight.time * STEPS)), x = way[step * 2];
      places[i * 2] = x;
      places[i * 2 + 1] = way[step * 2 + 1];
      turns[i * 3 + 2] = x * 1.4;
      if (flight.hits[flight.heard] <= step) {
        isHeard = true;
        // Hits passed within one frame share one sound. Past the last hit the entry is undefined,
        // and comparing it gives false, which ends the loop.
        while (flight.hits[flight.heard] <= step) flight.heard++;
      }
      if (step === last) this.land(i, flight);
    }
    if (isHeard) this.do('audio.oneShot', { key: 'sound', clip: 'sound.placed1', volume: 0.4 });
    if (!isAny) return;
    host.binary('bulk.write', this.placesTarget, places);
    host.binary('bulk.write', this.turnsTarget, turns);
  }

  land(index, flight) {
    this.acorns[index] = null;
    this.do('object.active', { key: `acorn.${index}`, value: false });
    // The middle of the basket: basket 0 lies at -416, basket 2 at 0 and basket 4 at 416.
    this.do('layout.position', { key: 'sparks', x: (flight.basket - 2) * BASKET, y: BOTTOM });
    this.do('particles.emit', { key: 'sparks', count: 4 + 3 * flight.points });
    this.do('audio.oneShot', { key: 'sound', clip: flight.isLast ? 'sound.win' : 'sound.coinArrived', volume: 0.7 });
    this.do('progress.set', { key: 'bar', value: flight.shown, animate: true, milestoneIndex: Math.min(stage, goals.length - 1) });
    quietly(start('scenario.play', { view: this.view, key: `hop.${flight.basket}` }));
    if (flight.isLast) {
      call('haptics.play', { preset: 'success' });
      this.showStage();
    }
  }

  claim() {
    const index = this.claiming;
    if (index < 0) return;
    // Cleared before anything that takes time, so a second tap finds nothing to claim. showStage
    // sets it anew.
    this.claiming = -1;
    this.do('object.active', { key: 'claim', value: false });
    // Collected before the animation begins, so closing the page during it does not leave the
    // prize untaken.
    call('rewards.collect', { key: stageKey(index), immediate: true });
    showBadge();
    quietly(start('rewards.animate', { view: this.view, key: 'collect', anchor: 'prizeRow', rewardKey: stageKey(index) })
      .then(() => start('rewards.presentClaim', { view: this.view, instance: stageKey(index) }))
      .then(() => this.showStage()));
  }

  offer() {
    if (stage >= goals.length || this.isOffering) return;
    this.isOffering = true;
    // The mark is taken off after a failure too; otherwise the offer could not be opened again on
    // this page.
    quietly(start('popup.open', { view: this.view, key: 'offer' }).finally(() => this.isOffering = false));
  }

  onShown() {
    if (!call('tutorial.info').requested) return;
    const targets = [{ view: this.view, binding: 'board', id: 'aim' }];
    quietly(start('tutorial.show', { view: this.view, key: 'tutorial', targets }));
  }

  onEvent({ name }) {
    if (name === 'tutorialClosed') call('tutorial.complete');
  }
}

// ---- The offer for those who have no acorns left ----

// What is paid for wants to be dropped, too.
const LAST_SALE = 10 * 60 * 1000;

class Offer {
  constructor(view) {
    this.view = view;
    this.offers = parameters().offers;
    const { coins, money } = this.offers, product = call('iapOffers.info', { sku: money.sku }), { endTime, now } = call('event.info');
    // Sets up the offer under the key acorns; the purchase in onInput names just that key.
    const price = call('offers.info', { key: 'acorns', coins: coins.price, rewards: this.rewards(coins.acorns) });
    const commands = [
      { operation: 'text.set', key: 'coins.price', value: String(price.coins) },
      { operation: 'text.set', key: 'coins.amount', value: `+${coins.acorns}` },
      { operation: 'text.set', key: 'money.price', value: product.price ?? '' },
      { operation: 'text.set', key: 'money.amount', value: `+${money.acorns}` },
      { operation: 'object.active', key: 'money.card', value: product.available && endTime - now > LAST_SALE },
    ];
    call('view.batch', { view, commands });
  }

  rewards(amount) {
    return [{ type: 'dynamic', name: 'acorns', amount }];
  }

  close() {
    // The page may be gone when a purchase comes back, and attempt lets that pass.
    attempt(() => call('view.close', { view: this.view }));
  }

  onInput({ key }) {
    if (key === 'coins') {
      const { status } = call('offers.purchase', { key: 'acorns' });
      if (status === 'success') this.close();
      else quietly(start('store.outOfCoins', { view: this.view }));
    } else if (key === 'money') {
      const { sku, acorns } = this.offers.money;
      // Any other status leaves the offer open, so the player can choose again.
      quietly(start('iapOffers.purchase', { view: this.view, sku, rewards: this.rewards(acorns) })
        .then(({ status }) => status === 'success' && this.close()));
    }
  }
}

// ---- What comes from the host ----

const views = new Map();
const controllers = { board: Board, offer: Offer };

function onEvent(id, name, json) {
  const data = JSON.parse(json), view = views.get(id);
  // A controller that is not listed gets no entry, and the later events for its view then fall
  // through.
  if (name === 'create' && controllers[data.controller]) views.set(id, new controllers[data.controller](id));
  else if (name === 'input') attempt(() => view?.onInput(data));
  else if (name === 'shown') view?.onShown?.();
  else if (name === 'event') view?.onEvent?.(data);
  else if (name === 'closing') views.delete(id);
  else if (name === 'currencyChanged') {
    // Pages without showAcorns, such as the offer, are passed over.
    for (const open of views.values()) open.showAcorns?.();
    showBadge();
  }
}

const DynamicMiniGameBundle = {
  start(native) {
    host = native;
    host.onEvent = onEvent;
    host.onUpdate = (id, seconds) => views.get(id)?.onUpdate?.(seconds);
    host.onComplete = (id, result, error) => {
      const { resolve, reject } = waiting.get(id);
      waiting.delete(id);
      if (error) reject(new Error(error));
      else resolve(JSON.parse(result));
    };
    // load comes first, as the badge needs the goals and the stage. The host's handlers are in
    // place before either, and the host hears that the game is ready last.
    load();
    showBadge();
    call('runtime.ready');
  },
};
