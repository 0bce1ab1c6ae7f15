// Workbench: tries each operation and each type that the host offers, and keeps a list of what was not as it should be.
// No event of the calendar names it; tests and the gallery make one that does. With the parameter "harm" it does nothing
// but that harm, as soon as its page stands.
//
// After a change, sign the script again: dotnet run --project tools/Scripts

let host;
/**
 * Started operations by their numbers, the names of all operations tried, and the faults as text.
 * The last two make up the report that Bench saves at the end.
 */
const waiting = new Map(), used = new Set(), faults = [];

/**
 * The name is noted before the host is asked, so an operation that fails still counts as tried.
 */
function call(operation, args = {}) {
  used.add(operation);
  return JSON.parse(host.call(operation, JSON.stringify(args)));
}

/**
 * For operations that finish later. The entry is stored once host.start has given its number, and
 * onComplete settles the promise through it.
 */
function start(operation, args) {
  used.add(operation);
  return new Promise((resolve, reject) => waiting.set(host.start(operation, JSON.stringify(args)), { resolve, reject }));
}

/**
 * The numbers go over as a typed array beside the JSON arguments, without being turned into text;
 * the answer is JSON again.
 */
function binary(operation, args, values) {
  used.add(operation);
  return JSON.parse(host.binary(operation, JSON.stringify(args), values));
}

/**
 * Compares what was found with what was wanted, and b decides what is looked at: found may hold
 * more. So { 1: 2 } fits the list [1, 2], as just the entry at index 1 is tested. Numbers may
 * differ by less than 0.01, which leaves room for the rounding of 32-bit floats.
 */
const isSame = (a, b) => typeof a === 'number' && typeof b === 'number' ? Math.abs(a - b) < 0.01
  : a && b && typeof a === 'object' ? Object.keys(b).every(key => isSame(a[key], b[key])) : a === b;

/**
 * Notes a difference and goes on instead of throwing, so one test can report several faults.
 * Without a third argument, the value found has to be exactly true.
 */
function expect(what, found, wanted = true) {
  if (!isSame(found, wanted)) faults.push(`${what}: ${JSON.stringify(found)}, not ${JSON.stringify(wanted)}`);
}

// One failure must not hide the others.
async function attempt(what, action) {
  try {
    // Awaiting within the try catches both an error thrown at once and a promise that fails later,
    // so plain and async tests can be run alike.
    await action();
  } catch (error) {
    faults.push(`${what}: ${error.message}`);
  }
}

// ---- The game itself ----

const GAME = {
  info() {
    expect('sdk', call('runtime.info').sdkApi, 1);
    expect('type', call('event.info').type, 'workbench');
    call('log', { message: 'The workbench is open.' });
    call('haptics.play', { preset: 'light' });
    call('badge.set', { attention: true, rewards: 2 });
  },
  // Writes, reads and removes under keys of its own, and leaves neither of them behind.
  data() {
    call('data.write', { key: 'a', value: { b: [1, 2] } });
    expect('read', call('data.read', { key: 'a' }), { found: true, value: { b: { 1: 2 } } });
    // One batch both writes c and removes a; the two checks after it look at one half each.
    call('data.batch', { writes: { c: 3 }, removals: ['a'] });
    expect('removed', call('data.has', { key: 'a' }), false);
    expect('written', call('data.has', { key: 'c' }));
    call('data.remove', { key: 'c' });
    expect('nothing left', call('data.read', { key: 'c' }).found, false);
  },
  // Needs an event with two stages and a present stage that a single point completes, for the
  // index must rise by one after adding 1.
  progress() {
    const before = call('progress.info');
    expect('stages', before.stages.length, 2);
    call('progress.add', { amount: 1 });
    expect('next stage', call('progress.info').index, before.index + 1);
    expect('claimed', call('progress.claim', { index: before.index }));
    // A prize can be claimed once; the second try has to answer false rather than throw.
    expect('claimed again', call('progress.claim', { index: before.index }), false);
  },
  // Needs at least one piece of the currency to spend. The balance is compared with the one
  // before, so the amount at the start does not matter.
  currency() {
    const before = call('currency.balance');
    expect('spent', call('currency.spend', { amount: 1 }));
    expect('balance', call('currency.balance'), before - 1);
    call('currency.collect');
    call('currency.unavailable', { properties: { button: 'drop' } });
  },
  rewards() {
    // Takes either form of answer: an object with a list named Rewards, or the bare list. One
    // reward is expected in it.
    expect('reward', call('rewards.info', { key: 'prize' }).Rewards?.length ?? call('rewards.info', { key: 'prize' }).length, 1);
    expect('registered', call('rewards.register', { key: 'prize' }));
    // The order is the test: a registered prize is not claimed yet, and it is after collecting.
    // Later tests of the page use the same prize.
    expect('waits', call('rewards.claimed', { instance: 'prize' }), false);
    expect('collected', call('rewards.collect', { key: 'prize', immediate: true }));
    expect('is claimed', call('rewards.claimed', { instance: 'prize' }));
  },
  offers() {
    // Sets up an offer of seven nuts for five coins under the key nuts, by which the purchase then
    // finds it. The coin balance in this answer is the one before the purchase, so at least five
    // coins are needed.
    const price = call('offers.info', { key: 'nuts', coins: 5, rewards: [{ type: 'dynamic', name: 'nuts', amount: 7 }] });
    const before = call('currency.balance');
    expect('bought', call('offers.purchase', { key: 'nuts' }), { status: 'success', coinBalance: price.coinBalance - 5 });
    // The nuts bought are the event's own currency, so its balance must rise by 7.
    expect('nuts', call('currency.balance'), before + 7);
    expect('unknown product', call('iapOffers.info', { sku: 'none' }).available, false);
  },
  analytics() {
    // Declares the context round and the property it may carry. This comes first, since the
    // context set below and the include option refer to that name.
    const configuration = { schemaVersion: 1, contexts: { round: ['round'] }, events: {} };
    expect('configured', call('analytics.configure', { configuration }));
    expect('context', call('analytics.context.set', { name: 'round', properties: { round: 3 } }));
    // The scope's number is kept, as ending the scope asks for it. The event is sent in between,
    // while both scope and context are open.
    const scope = call('analytics.scope.begin', { name: 'workbench_used', properties: { plank: 1 } });
    expect('sent', call('analytics', { name: 'workbench_used', properties: { tool: 'saw' }, options: { include: ['round'] } }));
    expect('scope ended', call('analytics.scope.end', { id: scope }));
    expect('context cleared', call('analytics.context.clear', { name: 'round' }));
    expect('described', typeof call('analytics.describe'), 'object');
  },
  lesson() {
    call('tutorial.info');
    call('tutorial.step', { key: 'first' });
    call('tutorial.complete');
    // Once the tutorial is completed, the host must no longer ask for it.
    expect('seen', call('tutorial.info').requested, false);
  },
};

// ---- The page ----

// Each property of a part, with a value that it can take.
const PROPERTIES = {
  image: { color: { r: 0.5, g: 1, b: 1, a: 1 }, fillAmount: 0.7, preserveAspect: true, raycastTarget: false },
  text: {
    text: 'Plane', color: { r: 1, g: 0.5, b: 0, a: 1 }, fontSize: 50, enableAutoSizing: true, fontSizeMin: 20, fontSizeMax: 60, alignment: 514,
    characterSpacing: 5, lineSpacing: 10, margin: { x: 1, y: 2, z: 3, w: 4 }, raycastTarget: false,
  },
  rect: {
    anchoredPosition: { x: 5, y: 6 }, anchorMin: { x: 0.5, y: 0.5 }, anchorMax: { x: 0.5, y: 0.5 }, pivot: { x: 0.5, y: 0.5 }, sizeDelta: { x: 90, y: 80 },
    offsetMin: { x: -50, y: -40 }, offsetMax: { x: 50, y: 40 },
  },
  transform: { position: { x: 20, y: 30, z: 0 }, localPosition: { x: 10, y: 20, z: 0 }, localEulerAngles: { x: 0, y: 0, z: 15 }, localScale: { x: 1.2, y: 1.2, z: 1 } },
  canvas: { alpha: 0.9, interactable: true, blocksRaycasts: true, ignoreParentGroups: true },
  layout: { minWidth: 10, minHeight: 11, preferredWidth: 100, preferredHeight: 101, flexibleWidth: 1, flexibleHeight: 2, ignoreLayout: true },
  scroll: { horizontal: false, vertical: true, inertia: false, decelerationRate: 0.2, normalizedPosition: { x: 0, y: 0.5 }, velocity: { x: 0, y: 0 } },
  slider: { minValue: 1, maxValue: 9, wholeNumbers: true, value: 4, interactable: true },
  toggle: { isOn: true, interactable: true },
  input: { text: 'Nail', interactable: true, readOnly: false, characterLimit: 12 },
  audio: { volume: 0.3, pitch: 1.1, loop: false, mute: false },
  animator: { speed: 2 },
};

/**
 * Tests of the page's own parts, run after those of GAME. They are given the Bench as page, and
 * they build on one another: places, for one, counts on the pivot that parts has set.
 */
const PAGE = {
  parts(page) {
    // Kinds whose part on the page has another name. Kinds that are not listed, such as slider,
    // are found under their own name.
    const target = { image: 'picture', rect: 'box', transform: 'box', canvas: 'box', layout: 'box' };
    for (const [type, values] of Object.entries(PROPERTIES)) {
      for (const [property, value] of Object.entries(values)) {
        const key = target[type] ?? type;
        page.do('component.set', { key, type, property, value });
        // Read back before the next property is set, because some properties move others: new
        // offsets of a rectangle change its size and place as well.
        expect(`${type}.${property}`, page.do('component.get', { key, type, property }), value);
      }
    }
  },
  places(page) {
    page.do('object.active', { key: 'box', value: true });
    page.do('transform.position', { key: 'box', x: 1, y: 2, z: 0 });
    page.do('transform.rotation', { key: 'box', x: 0, y: 0, z: 0 });
    page.do('transform.scale', { key: 'box', x: 1, y: 1, z: 1 });
    page.do('transform.lastSibling', { key: 'box' });
    page.do('layout.size', { key: 'box', x: 200, y: 100 });
    page.do('layout.height', { key: 'box', height: 120 });
    page.do('layout.position', { key: 'box', x: 0, y: 300 });
    // The height was set after the size, so 200 by 100 has become 200 by 120.
    expect('size', page.do('layout.getSize', { key: 'box' }), { x: 200, y: 120 });
    // With the pivot in the middle, a width of 200 around x = 0 ends at 100.
    expect('layout', page.do('layout.read', { key: 'box' }), { y: 300, width: 200, maxX: 100 });
    // Measured in its own space the box lies around 0, so its place at y = 300 drops out: half of
    // 200 gives -100 on the left and half of 120 gives 60 at the top.
    expect('bounds', page.do('layout.boundsIn', { key: 'box', relativeView: page.view, relativeKey: 'box' }), { minX: -100, maxY: 60 });
    const { width, height } = page.do('screen.info');
    // The point depends on the size of the screen, so it is enough that it is a finite number.
    expect('point', Number.isFinite(page.do('layout.screenToLocal', { key: 'box', x: width / 2, y: height / 2 }).x));
    page.do('transform.parent', { key: 'leaf', parentView: page.view, parentKey: 'box' });
    // Just the first name found is checked; more names beginning with b would not be a fault.
    expect('bindings', page.do('view.bindings', { prefix: 'b' }), { 0: 'box' });
  },
  widgets(page) {
    page.do('canvas.alpha', { key: 'box', value: 1 });
    page.do('canvas.interaction', { key: 'box', value: true });
    page.do('button.enabled', { key: 'button', value: true });
    page.do('image.fill', { key: 'picture', value: 1 });
    page.do('image.sprite', { key: 'picture', sprite: 'sprite' });
    page.do('material.set', { key: 'picture', property: '_Tint', kind: 'color', value: { r: 1, g: 0, b: 0, a: 1 } });
    page.do('material.set', { key: 'picture', property: '_Amount', kind: 'float', value: 0.5 });
    page.do('material.set', { key: 'picture', property: '_Way', kind: 'vector', value: { x: 1, y: 2, z: 3, w: 4 } });
    page.do('text.set', { key: 'text', value: 'Saw' });
    // The key has no text, so the fallback has to appear; the next line reads it back from the
    // part.
    page.do('text.localize', { key: 'text', localizationKey: 'NO_SUCH_TEXT', fallback: 'Hammer' });
    expect('text', page.do('component.get', { key: 'text', type: 'text', property: 'text' }), 'Hammer');
    page.do('scroll.position', { key: 'scroll', y: 1 });
    page.do('scroll.refresh', { key: 'scroll' });
    expect('scroll', page.do('scroll.read', { key: 'scroll' }).contentHeight, 900);
    page.do('timer.set', { key: 'timer', seconds: 3700 });
    page.do('progress.configure', { key: 'bar', targets: [10, 20], evenSpacing: true });
    page.do('progress.set', { key: 'bar', value: 5 });
    // 15 lies between the targets 10 and 20, so the bar has to move within its second section,
    // index 1.
    page.do('progress.set', { key: 'bar', value: 15, animate: true, milestoneIndex: 1 });
    page.do('rewards.present', { key: 'holder', source: 'catalog', rewardKey: 'prize' });
    page.do('tooltip.show', { key: 'button', rewardKey: 'prize', asset: 'tooltip' });
    page.do('tooltip.hide');
    // A reward that does not exist must pass without an error, too.
    page.do('tooltip.show', { key: 'button', rewardKey: 'unknown', asset: 'tooltip' });
    page.do('input.restrict', { keys: ['button', 'slider'] });
    // Without keys the restriction is lifted; otherwise the later tests would run on a page where
    // two parts alone take input.
    page.do('input.restrict');
    page.do('object.highlight', { key: 'box', value: true, order: 1 });
    page.do('object.highlight', { key: 'box', value: false });
    page.do('view.batch', { commands: [{ operation: 'text.set', key: 'text', value: 'Plane' }] });
  },
  // For most of these it is enough that the host accepts the call. The animator's state is the one
  // thing read back, and its length of 1 comes from the page.
  motion(page) {
    page.do('animator.trigger', { key: 'animator', parameter: 'Go' });
    page.do('animator.bool', { key: 'animator', parameter: 'Is', value: true });
    page.do('animator.float', { key: 'animator', parameter: 'Much', value: 0.5 });
    page.do('animator.int', { key: 'animator', parameter: 'Many', value: 3 });
    page.do('animator.play', { key: 'animator', state: 'Rise' });
    expect('animator', page.do('animator.read', { key: 'animator' }).duration, 1);
    page.do('spine.play', { key: 'skeleton', animation: 'wave' });
    page.do('spine.queue', { key: 'skeleton', animation: 'idle', loop: true });
    page.do('spine.speed', { key: 'skeleton', value: 1.5 });
    page.do('spine.clear', { key: 'skeleton', track: 1 });
    page.do('audio.clip', { key: 'audio', clip: 'clip' });
    page.do('audio.play', { key: 'audio' });
    page.do('audio.stop', { key: 'audio' });
    page.do('audio.oneShot', { key: 'audio', clip: 'clip', volume: 0.5 });
    page.do('particles.play', { key: 'particles' });
    page.do('particles.stop', { key: 'particles' });
    page.do('particles.emit', { key: 'particles', count: 3 });
  },
  async events(page) {
    const events = { slider: ['changed'], toggle: ['changed'], scroll: ['changed'], input: ['changed', 'submitted', 'endEdit'], spine: ['event', 'complete', 'end', 'start'] };
    let heard;
    for (const [type, names] of Object.entries(events)) {
      const key = type === 'spine' ? 'skeleton' : type;
      // heard ends as the last subscription made, which is the skeleton's start. That is the one
      // checked below, so spine has to stay the last kind and start its last event.
      for (const event of names) heard = page.do('component.subscribe', { key, type, event });
    }
    page.do('spine.play', { key: 'skeleton', animation: 'idle' });
    page.do('view.emit', { name: 'knock', value: 7 });
    // Events come back through the host's onEvent, not as an answer to the call, so the test gives
    // them a moment.
    await page.wait(0.1);
    expect('heard the skeleton', page.heard.get(heard), { track: 0, animation: 'idle' });
    page.do('component.unsubscribe', { subscription: heard });
    expect('heard itself', page.knocks, 7);
  },
  bulk(page) {
    const handle = page.do('bulk.bind', { property: 'layout.position', keys: ['leaf'] });
    // One key and a place of two numbers make an array of two. More keys would follow in the order
    // given to bulk.bind.
    binary('bulk.write', { view: page.view, handle }, new Float32Array([3, 4]));
    expect('moved', page.do('layout.read', { key: 'leaf' }), { x: 3, y: 4 });
    page.do('bulk.release', { handle });
  },
  async scenarios(page) {
    page.do('scenario.parameter', { key: 'wave', kind: 'float', value: 0.5 });
    // Not awaited yet, because the next line has to find the scenario still running.
    const waved = page.begin('scenario.play', { key: 'wave' });
    expect('runs', page.do('scenario.running', { key: 'wave' }));
    await waved;
    // The catch is attached at once and turns the failure into its message. So the awaited value
    // below is the text of the error, and a cancelled scenario counts as the right outcome.
    const cut = page.begin('scenario.play', { key: 'wave' }).catch(error => error.message);
    page.do('scenario.cancel', { key: 'wave' });
    expect('cut short', await cut, 'cancelled');
  },
  async views(page) {
    // The child's own create event has put it into views, with nothing but the name of its
    // controller; that is what is compared here.
    expect('child', views.get(page.do('view.child', { key: 'child' })).controller, 'child');
    const leaf = await page.begin('view.spawn', { key: 'piece', parent: 'box' });
    call('view.destroy', { view: leaf });
    const popup = await page.begin('popup.open', { key: 'extra' });
    // Gives the popup time to stand before it is closed. The second wait lets the closing event
    // arrive, which takes it out of views.
    await page.wait(0.6);
    call('view.close', { view: popup });
    await page.wait(0.6);
    expect('closed', views.has(popup), false);
  },
  async pointing(page) {
    // The promise settles before the pointer is hidden by hand, so it must not wait for the
    // tutorial to be closed.
    await page.begin('tutorial.show', { key: 'tutorial', targets: [{ view: page.view, binding: 'target', id: 'aim' }] });
    await page.wait(0.2);
    page.do('tutorial.hide');
  },
  // Uses the prize that the rewards test has registered and collected.
  async money(page) {
    await page.begin('rewards.animate', { key: 'collect', anchor: 'box', rewardKey: 'prize' });
    await page.begin('rewards.presentClaim', { instance: 'prize' });
    // An unknown product must come back with a status. A rejected promise would end the test here
    // and be listed as a fault.
    expect('no such product', (await page.begin('iapOffers.purchase', { sku: 'none', rewards: [] })).status, 'unavailable');
    await page.begin('store.outOfCoins', {});
  },
};

// ---- Things of the engine ----

// What each kind of part can be given. Lists become vectors or colours.
const FLAT = {
  CanvasGroup: { alpha: 0.9, interactable: true, blocksRaycasts: false },
  Image: { color: [0.6, 0.9, 0.6, 1], enabled: true, raycastTarget: false, fillAmount: 1 },
  LayoutElement: { preferredWidth: 90, preferredHeight: 91, minWidth: 10, minHeight: 11, flexibleWidth: 1, flexibleHeight: 1, ignoreLayout: false },
  GridLayoutGroup: { cellSize: [40, 40], spacing: [5, 5], enabled: true, constraint: 1, constraintCount: 3, childAlignment: 4 },
  HorizontalLayoutGroup: { spacing: 5, childControlWidth: false, childControlHeight: false, childForceExpandWidth: false, childForceExpandHeight: false, enabled: true, childAlignment: 4 },
  VerticalLayoutGroup: { spacing: 5, childControlWidth: false, childControlHeight: false, childForceExpandWidth: false, childForceExpandHeight: false, enabled: true, childAlignment: 4 },
  ContentSizeFitter: { enabled: true, horizontalFit: 0, verticalFit: 0 },
  Button: { interactable: true, enabled: true },
  Slider: { minValue: 2, maxValue: 8, value: 5, interactable: true, enabled: true },
  Toggle: { isOn: true, interactable: true, enabled: true },
  ScrollView: { horizontal: false, vertical: true, enabled: true },
  Label: { text: 'Glue', fontSize: 40, color: [0.2, 0.1, 0, 1], enabled: true, raycastTarget: false },
  InputField: { text: 'Screw', interactable: true, readOnly: true, characterLimit: 9 },
  RectTransform: { anchoredPosition: [10, 20], sizeDelta: [100, 100], anchorMin: [0.5, 0.5], anchorMax: [0.5, 0.5], pivot: [0.5, 0.5], name: 'Box' },
};
/**
 * Kinds that tryParts puts on objects outside the user interface. The length of a list chooses its
 * type: two numbers make a Vector2, three a Vector3 and four a Color.
 */
const SOLID = {
  Transform: { localPosition: [1, 2, 3], localScale: [2, 2, 2], localEulerAngles: [0, 0, 30], position: [4, 5, 6] },
  SpriteRenderer: { color: [1, 0, 0, 1], enabled: true, flipX: true, flipY: false, sortingOrder: 2 },
  MeshRenderer: { enabled: true, sortingOrder: 1 },
  Camera: {
    orthographic: true, orthographicSize: 5, fieldOfView: 50, nearClipPlane: 0.1, farClipPlane: 100, depth: -9, cullingMask: 2, backgroundColor: [0, 0, 0, 1], enabled: false,
  },
  Animator: { enabled: true, speed: 1.5 },
  AudioSource: { enabled: true, mute: false, loop: false, volume: 0.5, pitch: 1 },
  Rigidbody2D: { velocity: [1, 0], angularVelocity: 10, gravityScale: 1, mass: 2, bodyType: 0, simulated: false },
  BoxCollider2D: { enabled: true, isTrigger: false, offset: [0, 0], size: [1, 1] },
  CircleCollider2D: { enabled: false, isTrigger: true, offset: [0, 0], radius: 0.5 },
};
/**
 * Members are set in the order written here, so the velocities are set and read back before the
 * body is made kinematic.
 */
const HEAVY = {
  Rigidbody: { velocity: [0, 1, 0], angularVelocity: [0, 0, 1], useGravity: false, isKinematic: true, mass: 2 },
  BoxCollider: { enabled: true, isTrigger: false, center: [0, 0, 0], size: [1, 1, 1] },
  SphereCollider: { enabled: false, isTrigger: true, center: [0, 0, 0], radius: 0.5 },
};

/**
 * Tests that make engine objects and use them through handles. A handle carries an id and a type;
 * the object itself stays with the host, and each member is read or set by a call of its own.
 */
const OBJECTS = {
  values(page) {
    // The sides 3 and 4 give a length of 5, which is also the distance to the origin b. The dot
    // product of a with itself is 9 + 16 = 25.
    const [a, b, up] = [page.make('Vector2', 3, 4), page.make('Vector2', 0, 0), page.make('Vector3', 0, 1, 0)];
    expect('length', page.get(a, 'magnitude'), 5);
    expect('distance', page.statics('Vector2', 'Distance', a, b), 5);
    expect('half way', page.plain(page.statics('Vector2', 'Lerp', a, b, 0.5)), { 0: 1.5, 1: 2 });
    expect('dot', page.statics('Vector2', 'Dot', a, a), 25);
    // Up crossed with right gives (0, 0, -1); just the z at index 2 is checked.
    expect('cross', page.plain(page.statics('Vector3', 'Cross', up, page.make('Vector3', 1, 0, 0))), { 2: -1 });
    const turn = page.statics('Quaternion', 'Euler', 0, 0, 90);
    expect('turn', page.plain(page.get(turn, 'eulerAngles')), { 2: 90 });
    // Half way between a turn and itself is the same turn. For 90 degrees, w is the cosine of 45,
    // the square root of one half.
    expect('no turn', page.get(page.statics('Quaternion', 'Slerp', turn, turn, 0.5), 'w'), Math.SQRT1_2);
    expect('rect', page.get(page.make('Rect', 1, 2, 3, 4), 'width'), 3);
    // Made without page.make, which would put the engine's namespace before the type's name.
    const text = page.do('csharp.create', { type: 'System.Text.StringBuilder', args: ['Nail'] });
    page.invoke(text, 'Append', 's');
    expect('text', page.invoke(text, 'ToString'), 'Nails');
    page.set(text, 'Length', 2);
    page.invoke(text, 'Clear');
    page.do('csharp.release', { id: text.id });
  },
  flat(page) {
    page.tryParts(FLAT, true);
  },
  solid(page) {
    page.tryParts(SOLID, false);
    page.tryParts(HEAVY, false);
  },
  tree(page) {
    const [box, leaf] = [page.object('Trunk', true), page.object('Twig', true)];
    // From here on the twig hangs under the trunk: it is counted and found as its child, and is
    // destroyed along with it.
    page.do('csharp.parent', { id: leaf.id, parent: box.id });
    page.do('csharp.sibling', { id: leaf.id, index: 0 });
    const place = page.get(box, 'transform');
    expect('children', page.get(place, 'childCount'), 1);
    expect('first', page.get(page.invoke(place, 'GetChild', 0), 'name'), 'Twig');
    expect('found', page.get(page.get(page.invoke(place, 'Find', 'Twig'), 'gameObject'), 'name'), 'Twig');
    const there = page.invoke(place, 'TransformPoint', page.make('Vector3', 1, 2, 0));
    // Out to the world and back again must give the same point, wherever the trunk stands.
    expect('there and back', page.plain(page.invoke(place, 'InverseTransformPoint', there)), { 0: 1, 1: 2 });
    page.set(box, 'layer', 3);
    page.invoke(box, 'SetActive', false);
    // The twig itself was not switched off, but it counts as inactive because its parent is.
    expect('off', page.get(leaf, 'activeInHierarchy'), false);
    // The answer lists the references that end with the trunk. The test holds handles to the
    // trunk, the twig and their transforms, hence at least three.
    expect('gone', page.do('csharp.destroy', { id: box.id }).references.length >= 3);
    // Gives a handle to a part that is already on the page, found by its key, instead of making a
    // new object.
    const bound = page.do('csharp.bind', { key: 'leaf' });
    expect('bound', page.get(bound, 'activeSelf'));
  },
  assets(page) {
    // Fetches a thing that the page carries under a key, as a handle of the named type. The handle
    // can then be given to set and invoke like any other.
    const asset = (key, type) => page.do('csharp.asset', { key, type: `Oravine.${type}` });
    const [flat, solid] = [page.object('Picture', true), page.object('Sign', false)];
    const image = page.part(flat, 'Image'), sign = page.part(solid, 'SpriteRenderer');
    page.set(image, 'sprite', asset('sprite', 'Sprite'));
    page.set(sign, 'sprite', asset('sprite', 'Sprite'));
    page.set(page.part(page.object('Words', true), 'Label'), 'font', asset('font', 'Font'));
    const source = page.part(solid, 'AudioSource');
    page.set(source, 'clip', asset('clip', 'AudioClip'));
    page.invoke(source, 'Play');
    page.invoke(source, 'Stop');
    page.invoke(source, 'PlayOneShot', asset('clip', 'AudioClip'), 0.5);
    const look = asset('material', 'Material');
    page.invoke(look, 'SetFloat', '_Amount', 0.25);
    expect('amount', page.invoke(look, 'GetFloat', '_Amount'), 0.25);
    page.invoke(look, 'SetColor', '_Tint', page.make('Color', 0, 1, 0, 1));
    // The green part of the colour, at index 1, is the one compared.
    expect('tint', page.plain(page.invoke(look, 'GetColor', '_Tint')), { 1: 1 });
    expect('has', page.invoke(look, 'HasProperty', '_Tint'));
    page.set(sign, 'sharedMaterial', look);
    // Asks for the picture's material by way of the image, not the one given to the sign, and
    // checks its type alone.
    expect('own look', page.do('csharp.material', { id: image.id }).type, 'Oravine.Material');
    const spray = page.part(flat, 'ParticleSystem');
    for (const method of ['Play', 'Stop', 'Clear']) page.invoke(spray, method);
    page.invoke(spray, 'Emit', 5);
    const mover = page.part(page.do('csharp.bind', { key: 'animator' }), 'Animator');
    page.invoke(mover, 'SetTrigger', 'Go');
    page.invoke(mover, 'SetBool', 'Is', true);
    page.invoke(mover, 'SetFloat', 'Much', 1);
    page.invoke(mover, 'SetInteger', 'Many', 1);
    page.invoke(mover, 'Play', 'Rise');
    const scroll = page.part(page.object('List', true), 'ScrollView'), content = page.object('Content', true);
    page.set(scroll, 'content', page.get(content, 'transform'));
    // The list was made from nothing but its part, so a viewport must have come with it. Its type
    // is checked, as a handle has no value to compare.
    expect('window', page.get(scroll, 'viewport').type, 'Oravine.RectTransform');
    expect('at', page.get(scroll, 'normalizedPosition').type, 'Oravine.Vector2');
  },
  mesh(page) {
    const mesh = page.do('csharp.mesh.create', { name: 'Sail' });
    // The packet holds the corners first and the indices after them: 3 corners of 3 floats at 4
    // bytes are 36 bytes, and 3 indices of 4 bytes are 12 more, 48 in all.
    const corners = new Float32Array([0, 0, 0, 1, 0, 0, 0, 1, 0]), packet = new Uint8Array(48);
    packet.set(new Uint8Array(corners.buffer));
    // The indices begin at byte 36, right behind the corners. The host is told both counts beside
    // the packet.
    packet.set(new Uint8Array(new Int32Array([0, 1, 2]).buffer), 36);
    binary('csharp.mesh.update', { view: page.view, id: mesh.id, vertices: 3, indices: 3 }, packet);
    expect('corners', page.get(mesh, 'vertexCount'), 3);
    // The normals are one flat list, x, y and z for each corner, so 2, 5 and 8 are the three z
    // values. The triangle lies flat and faces along z.
    expect('normals', page.do('csharp.mesh.read', { id: mesh.id }).normals, { 2: 1, 5: 1, 8: 1 });
    // Sends new corners alone and keeps the triangles. The copy is made after this, so its second
    // corner, whose x is at index 3, must be at 2 and no longer at 1.
    binary('csharp.mesh.vertices', { view: page.view, id: mesh.id }, corners.map(value => value * 2));
    const copy = page.do('csharp.mesh.clone', { id: mesh.id });
    expect('copied', page.do('csharp.mesh.read', { id: copy.id }).vertices, { 3: 2 });
    const body = page.object('Sail', false);
    page.set(page.part(body, 'MeshFilter'), 'sharedMesh', mesh);
    // Asking for the part again must give the one that already holds the mesh, and the mesh must
    // come back under the same id.
    expect('shown', page.get(page.part(body, 'MeshFilter'), 'sharedMesh').id, mesh.id);
    page.do('csharp.mesh.dispose', { id: mesh.id });
    page.do('csharp.mesh.dispose', { id: copy.id });
  },
  async physics(page) {
    // The bodies stand at x = 5000, far from what the other tests leave around the middle, so that
    // nothing else gets in the way of the falls and rays.
    const floor = page.object('Floor', false), ball = page.object('Ball', false), far = page.make('Vector3', 5000, 0, 0);
    page.set(page.get(floor, 'transform'), 'position', far);
    page.set(page.get(ball, 'transform'), 'position', page.make('Vector3', 5000, 3, 0));
    page.set(page.part(floor, 'BoxCollider2D'), 'size', page.make('Vector2', 9, 1));
    page.part(ball, 'CircleCollider2D');
    const body = page.part(ball, 'Rigidbody2D');
    page.invoke(body, 'AddForce', page.make('Vector2', 0, -1));
    const hit = { origin: { x: 5000, y: 9 }, direction: { x: 0, y: -1 }, distance: 20 };
    // The ray comes down from y = 9 and must list the nearer ball, at 3, before the floor at 0. It
    // is cast before the first wait, while the ball is still where it was put.
    expect('under the ray', page.do('csharp.raycast2d', hit).hits.map(({ name }) => name), { 0: 'Ball', 1: 'Floor' });
    // Subscribed before the wait, or the landing would go unheard.
    const heard = page.do('csharp.subscribe', { id: ball.id, event: 'collisionEnter2D' });
    await page.wait(1.5);
    expect('landed', page.heard.get(heard), { otherName: 'Floor' });
    // The floor is 1 high and its top lies at 0.5; a ball with a radius of 0.5 then rests with its
    // middle at 1. A difference of 0.2 is allowed for the way it settles.
    expect('lies', Math.abs(page.plain(page.get(page.get(ball, 'transform'), 'position'))[1] - 1) < 0.2);
    // Comes after the checks, since it moves the ball off the floor.
    page.invoke(body, 'MovePosition', page.make('Vector2', 5000, 4));

    // The same again with the three-dimensional kinds. The wall is used twice: the ray has to meet
    // it here, and the drop has to land on it below.
    const wall = page.object('Wall', false), stone = page.object('Stone', false);
    page.set(page.get(wall, 'transform'), 'position', far);
    page.part(wall, 'BoxCollider');
    page.part(wall, 'SphereCollider');
    const push = page.part(stone, 'Rigidbody');
    page.invoke(push, 'AddForce', page.make('Vector3', 0, 1, 0));
    page.invoke(push, 'MovePosition', page.make('Vector3', 0, 0, 5));
    const ray = { origin: { x: 5000, y: 0, z: 9 }, direction: { x: 0, y: 0, z: -1 }, distance: 20 };
    // The wall carries two colliders and may be met twice; the first hit is enough. With no hit
    // the name is undefined, which is noted as a fault.
    expect('wall', page.do('csharp.raycast3d', ray).hits[0]?.name, 'Wall');

    const drop = page.object('Drop', false);
    page.set(page.get(drop, 'transform'), 'position', page.make('Vector3', 5000, 3, 0));
    page.part(drop, 'SphereCollider');
    page.part(drop, 'Rigidbody');
    const splash = page.do('csharp.subscribe', { id: drop.id, event: 'collisionEnter' });
    await page.wait(1.5);
    expect('fell on the wall', page.heard.get(splash), { otherName: 'Wall' });
  },
  // Balls that fall onto a beam, and a turning body: these stay to be seen.
  async show(page) {
    // Makes a named object at a place. A size has a meaning for parts of the user interface alone,
    // so the body below gives null for it.
    const place = (name, x, y, size, ui = true) => {
      const object = page.object(name, ui), transform = page.get(object, 'transform');
      if (ui) page.set(transform, 'sizeDelta', page.make('Vector2', ...size));
      page.set(transform, 'localPosition', page.make('Vector3', x, y, 0));
      return object;
    };
    const beam = place('Beam', 0, -600, [700, 30]), sprite = page.do('csharp.asset', { key: 'sprite', type: 'Oravine.Sprite' });
    page.set(page.part(beam, 'Image'), 'color', page.make('Color', 0.6, 0.4, 0.2, 1));
    page.part(beam, 'BoxCollider2D');
    for (let i = 0; i < 7; i++) {
      // The seven balls start from x = -250 to 170, at three heights in turn: -250, -270 and -290.
      // They do not reach the beam all at once.
      const ball = place('Ball', i * 70 - 250, -250 - i % 3 * 20, [80, 80]);
      page.set(page.part(ball, 'Image'), 'sprite', sprite);
      page.part(ball, 'CircleCollider2D');
      // Lengths here are those of the page, in hundreds; with the usual gravity the balls would
      // seem to float down.
      page.set(page.part(ball, 'Rigidbody2D'), 'gravityScale', 60);
    }

    const body = place('Body', 300, -350, null, false), mesh = page.do('csharp.mesh.create', { name: 'Tent' });
    // A tent of five corners, four on the ground and the top at (0, 1, 0). Each three numbers of
    // sides make a triangle: four for the slopes and two for the square floor.
    const corners = [-1, -1, -1, 1, -1, -1, 1, -1, 1, -1, -1, 1, 0, 1, 0], sides = [0, 4, 1, 1, 4, 2, 2, 4, 3, 3, 4, 0, 0, 1, 2, 0, 2, 3];
    // 15 numbers for the corners and 18 indices, at 4 bytes each, are 132 bytes; the indices begin
    // at byte 60.
    const packet = new Uint8Array((corners.length + sides.length) * 4);
    packet.set(new Uint8Array(new Float32Array(corners).buffer));
    packet.set(new Uint8Array(new Int32Array(sides).buffer), corners.length * 4);
    binary('csharp.mesh.update', { view: page.view, id: mesh.id, vertices: 5, indices: sides.length }, packet);
    page.set(page.part(body, 'MeshFilter'), 'sharedMesh', mesh);
    page.part(body, 'MeshRenderer');
    page.set(page.get(body, 'transform'), 'localScale', page.make('Vector3', 90, 90, 90));
    page.set(page.get(body, 'transform'), 'localEulerAngles', page.make('Vector3', 20, 30, 0));
    await page.wait(1.5);
  },
  async copies(page) {
    // The copy arrives later, as a handle. Its name must be that of the thing itself, with nothing
    // added.
    const copy = await page.begin('csharp.instantiate', { key: 'thing' });
    expect('copy', page.get(copy, 'name'), 'Thing');
  },
};

/**
 * The page's controller and the tool that the tests work with. onShown runs the tests one after
 * another, while onUpdate keeps the clock that wakes them and the event handlers store what they
 * later look up.
 */
class Bench {
  constructor(view) {
    this.view = view;
    this.seconds = 0;
    this.sleepers = [];
    this.heard = new Map();
    // The clock moves with these updates alone. Without them no wait would end, and the tests
    // would stop after the first.
    call('updates.subscribe', { view, enabled: true });
  }

  do(operation, args) {
    return call(operation, { view: this.view, ...args });
  }

  begin(operation, args) {
    return start(operation, { view: this.view, ...args });
  }

  /**
   * Waits by the page's own clock. Even wait(0) lasts until the next update, since sleepers are
   * woken nowhere else.
   */
  wait(seconds) {
    return new Promise(resolve => this.sleepers.push({ at: this.seconds + seconds, resolve }));
  }

  // References go out by their numbers.
  out(value) {
    // A handle is known by its id. Numbers, texts and null have none and go out as they are.
    return value?.id ? { $ref: value.id } : value;
  }

  /**
   * The arguments go out as they are, without out, so they have to be plain values and not
   * handles.
   */
  make(type, ...args) {
    return this.do('csharp.create', { type: `Oravine.${type}`, args });
  }

  object(name, ui) {
    return this.do('csharp.create', { type: 'Oravine.SceneObject', args: [name], ui });
  }

  /**
   * Gives the part of that type on the object. Tests may ask for it again, as mesh does, and count
   * on getting the same one.
   */
  part(object, type) {
    return this.do('csharp.component', { id: object.id, type: `Oravine.${type}`, add: true });
  }

  get({ id }, member) {
    return this.do('csharp.get', { id, member });
  }

  set({ id }, member, value) {
    this.do('csharp.set', { id, member, value: this.out(value) });
  }

  invoke({ id }, member, ...args) {
    // out is passed on without its object, which works because it does not use this. Keep it so,
    // here and in statics.
    return this.do('csharp.call', { id, member, args: args.map(this.out) });
  }

  statics(type, member, ...args) {
    return this.do('csharp.static', { type: `Oravine.${type}`, member, args: args.map(this.out) });
  }

  // A vector or colour as a list of its numbers.
  plain(value) {
    // Cuts the eight characters of the namespace off the type's name. Each letter is then a member
    // to read, so a Vector2 becomes [x, y]. Other types, quaternions among them, come back
    // unchanged.
    const members = { Vector2: 'xy', Vector3: 'xyz', Color: 'rgba' }[value?.type?.slice(8)];
    return members ? [...members].map(member => this.get(value, member)) : value;
  }

  tryParts(kinds, ui) {
    for (const [type, values] of Object.entries(kinds)) {
      // Each kind gets a fresh object, named after it, so the values of one cannot disturb
      // another.
      const part = this.part(this.object(type, ui), type);
      for (const [member, value] of Object.entries(values)) {
        const given = Array.isArray(value) ? this.make(value.length === 4 ? 'Color' : `Vector${value.length}`, ...value) : value;
        this.set(part, member, given);
        // Compared with the list itself, as plain turns the vector or colour that was read back
        // into one.
        expect(`${type}.${member}`, this.plain(this.get(part, member)), value);
      }
    }
  }

  async onShown() {
    const { harm } = call('event.info').parameters;
    if (harm) {
      // No test runs then. onUpdate calls the harm from the next update on.
      this.harm = HARM[harm];
      return;
    }

    // Later ones use what earlier ones have set up. Each has a frame for itself, and so a budget of its own.
    for (const [name, action] of Object.entries({ ...GAME, ...PAGE, ...OBJECTS })) {
      await attempt(name, () => action(this));
      // Also after a test that has failed, as attempt does not pass the error on.
      await this.wait(0);
    }
    this.do('text.set', { key: 'text', value: faults.length ? `${faults.length} faults` : 'All is well' });
    // The names are sorted, so that the order in which operations were tried makes no difference
    // to the report.
    call('data.write', { key: 'report', value: { faults, used: [...used].sort() } });
  }

  onUpdate(seconds) {
    // Comes before the clock, so with a harm that throws or does not return, nothing below is
    // reached.
    this.harm?.();
    this.seconds += seconds;
    const awake = this.sleepers.filter(({ at }) => at <= this.seconds);
    // The list is replaced before anyone is woken. A test goes on after this method has ended, so
    // a new wait of its own lands in the new list and is not lost.
    this.sleepers = this.sleepers.filter(({ at }) => at > this.seconds);
    for (const { resolve } of awake) resolve();
  }

  onEvent({ name, data }) {
    // The value that the events test sends to its own page comes back here.
    if (name === 'knock') this.knocks = data;
  }

  onComponentEvent({ subscription, value }) {
    // Holds the latest value of each subscription, whether made on a part of the page or on an
    // engine object. A test that looks before anything has come gets undefined, which is noted as
    // a fault.
    this.heard.set(subscription, value);
  }
}

/**
 * What the parameter harm can name. Each shows how the host deals with a script that misbehaves,
 * and runs from onUpdate in place of the tests.
 */
const HARM = {
  loop() {
    for (;;);
  },
  error() {
    throw new Error('The saw has slipped.');
  },
  memory() {
    // The list keeps hold of each array, so none of them can be cleared away and the memory in use
    // grows without end.
    for (const kept = []; ; ) kept.push(new Array(1000).fill(0));
  },
  recursion() {
    // Has no end condition, so the calls pile up until the stack is full.
    HARM.recursion();
  },
};

/**
 * Open views by their id: a Bench for the page itself, and for others a plain object that holds
 * the controller's name.
 */
const views = new Map();

const DynamicMiniGameBundle = {
  start(native) {
    host = native;
    host.onEvent = (id, name, json) => {
      const data = JSON.parse(json), view = views.get(id);
      // Views with other controllers, such as the child and the popup, are kept too, so that tests
      // can see them come and go. They have no handlers, and the optional calls below pass over
      // them.
      if (name === 'create') views.set(id, data.controller === 'bench' ? new Bench(id) : { controller: data.controller });
      else if (name === 'shown') view?.onShown?.();
      else if (name === 'event') view?.onEvent?.(data);
      else if (name === 'componentEvent') view?.onComponentEvent?.(data);
      else if (name === 'closing') views.delete(id);
    };
    host.onUpdate = (id, seconds) => views.get(id)?.onUpdate?.(seconds);
    host.onComplete = (id, result, error) => {
      // The entry is removed before the promise is settled, so each number is answered once. It
      // has to exist, or taking it apart would throw.
      const { resolve, reject } = waiting.get(id);
      waiting.delete(id);
      if (error) reject(new Error(error));
      else resolve(JSON.parse(result));
    };
    // Told last, when all three handlers are in place, so that no event can come before something
    // listens.
    call('runtime.ready');
  },
};
