/*
 * Stands in for the native side of React's renderer. React builds records with `uiManager` and
 * hands over the finished tree in `completeRoot`, which keeps it for `shownViews` and lays it out
 * roughly. `layOut` then queues the events that a real screen would send, such as sizes and scroll
 * positions. These, like the touches and focus changes from outside, pass through `fire` to the
 * handler that React has registered.
 */
import { newGraphics } from './graphics';
import { host } from './host';
import { nothing } from './lenient';
import { guarded, later } from './time';

export type View = {
  readonly tag: number;
  readonly name: string;
  readonly props: {
    readonly text?: string;
    readonly accessibilityLabel?: string;
    readonly accessibilityState?: { readonly disabled?: boolean };
    readonly 'aria-label'?: string;
    readonly [name: string]: unknown;
  };
  readonly children: View[];
  /** React's own record of the view, which gets its events. */
  readonly owner: unknown;
  /**
   * Set by `layOut` on the rows of a scroller: the summed height of the rows before it.
   */
  top?: number;
  /**
   * Set by `layOut` on the content of a scroller: the summed height of its rows.
   */
  contentHeight?: number;
};

const { device } = host;
const insets = { top: 24, bottom: 0, left: 0, right: 0 };
export const frame = { insets, frame: { x: 0, y: 0, width: device.width, height: device.height } };

/** A tree of plain records, replaced as a whole at every commit. */
let views: View[] = [];
export const shownViews = () => views;

/** Touches, presses and changed texts, which React renders right after their task. */
const DISCRETE = /^top(Touch(Start|End)|Click|Change|Focus|Blur|SubmitEditing|SelectionChange|RequestClose)$/;
const [DISCRETE_PRIORITY, DEFAULT_PRIORITY] = [2, 32];
/**
 * React asks for this through `unstable_getCurrentEventPriority` while a handler runs, so it has
 * to be set before the event and put back after it.
 */
let priority = DEFAULT_PRIORITY;
let sendEvent: (owner: unknown, event: string, data: object) => void = nothing;

/**
 * Until React registers its handler, `sendEvent` does nothing and events are lost. What a handler
 * throws goes to `host.failed` by way of `guarded`.
 */
export function fire(view: View, event: string, data: object = {}): void {
  priority = DISCRETE.test(event) ? DISCRETE_PRIORITY : DEFAULT_PRIORITY;
  guarded(() => sendEvent(view.owner, event, data));
  priority = DEFAULT_PRIORITY;
}

/** A finger's short touch, as React Native's own touch handling hears of it. */
export function touch(view: View): void {
  // The lifted finger still stands in `changedTouches` at the end of the touch, but no longer in
  // `touches`.
  const finger = { target: view.tag, identifier: 0, pageX: 10, pageY: 10, locationX: 10, locationY: 10, timestamp: 0 };
  const changed = { ...finger, changedTouches: [finger] };
  fire(view, 'topTouchStart', { ...changed, touches: [finger], targetTouches: [finger] });
  fire(view, 'topTouchEnd', { ...changed, touches: [], targetTouches: [] });
}

let focused: View | null = null;

export function focus(view: View | null): void {
  // Compares tags and not records, since a commit may have replaced the record of the same field
  // by a clone.
  if (focused?.tag === view?.tag) return;
  const left = focused;
  // Changed before the events go out, so that a handler which moves the focus again starts from
  // the new state. The old field hears of its blur before the new one hears of its focus.
  focused = view;
  if (left) fire(left, 'topBlur', { target: left.tag });
  if (view) fire(view, 'topFocus', { target: view.tag });
}

/** The keyboard's Enter, in the field that has the focus. */
export function enter(): void {
  if (focused) fire(focused, 'topSubmitEditing', { text: focused.props.text ?? '', target: focused.tag });
}

/**
 * A clone keeps the tag, the owner and the measures of the old record. New props are laid over the
 * old ones, so a prop that isn't mentioned stays.
 */
const changed = (view: View, props: object, children: View[]) => ({
  ...view,
  props: { ...view.props, ...props },
  children,
});

/**
 * These answer at once, with the position always 0, 0 and only the height depending on the view.
 * React reaches them through both `documentModule` and `uiManager`.
 */
const measured = {
  measure: (view: View, tell: (...box: number[]) => void) => tell(0, 0, device.width, heightOf(view), 0, 0),
  measureInWindow: (view: View, tell: (...box: number[]) => void) => tell(0, 0, device.width, heightOf(view)),
  measureLayout: (view: View, _from: View, _fail: unknown, tell: (...box: number[]) => void) =>
    tell(0, 0, device.width, heightOf(view)),
  getBoundingClientRect: (view: View) => [0, 0, device.width, heightOf(view)],
};

export const documentModule = { linkRootNode: (tag: number) => ({ tag }), getChildNodes: () => [], ...measured };

/** What React draws with. */
export const uiManager = {
  createNode: (tag: number, name: string, _root: number, props: object | null, owner: unknown) => ({
    tag,
    name,
    props: props ?? {},
    owner,
    children: [],
    REANIMATED_MAGIC_KEY: 1,
  }),
  // The list of children is copied because `appendChild` pushes into it in place: sharing it would
  // change the old tree too.
  cloneNode: (view: View) => changed(view, {}, [...view.children]),
  cloneNodeWithNewChildren: (view: View, children: View[] = []) => changed(view, {}, children),
  cloneNodeWithNewProps: (view: View, props: object) => changed(view, props, [...view.children]),
  // Takes the children and the props in either order, and tells them apart by which one is an
  // array.
  cloneNodeWithNewChildrenAndProps: (view: View, first: object, second: object = []) =>
    Array.isArray(first) ? changed(view, second, first) : changed(view, first, second as View[]),
  appendChild(parent: View, child: View) {
    parent.children.push(child);
    return parent;
  },
  createChildSet: () => [],
  appendChildToSet: (set: View[], child: View) => void set.push(child),
  // The tree is in place before the layout starts, and the layout only queues its events, so
  // handlers run after the commit and see the new views.
  completeRoot(_root: number, set: View[]) {
    views = set;
    layOut(views);
  },
  registerEventHandler: (handler: typeof sendEvent) => void (sendEvent = handler),
  unstable_DefaultEventPriority: DEFAULT_PRIORITY,
  unstable_DiscreteEventPriority: DISCRETE_PRIORITY,
  unstable_ContinuousEventPriority: 8,
  unstable_IdleEventPriority: 268435456,
  unstable_getCurrentEventPriority: () => priority,
  dispatchCommand(view: View, command: string) {
    // The focus moves a moment later, outside the call in which React gives the command. A blur
    // counts only for the field that has the focus, so a late one can't take it from another
    // field.
    if (command === 'focus') later(() => focus(view), 1);
    if (command === 'blur' && focused?.tag === view.tag) later(() => focus(null), 1);
  },
  sendAccessibilityEvent: nothing,
  setIsJSResponder: nothing,
  setNativeProps: nothing,
  ...measured,
};

const isScroller = ({ name }: View) => name.endsWith('ScrollView');

/**
 * Scrollers and screens get the window's height less 120: 680 on a window of 800. Other views take
 * their content's height, then a numeric `height`, so 48 stays 48. A height like "50%" isn't a
 * number and, like 0, falls back to 20 for a text and 100 for the rest.
 */
function heightOf(view: View): number {
  if (isScroller(view) || view.name === 'RNSScreen') return device.height - 120;
  return Number(view.contentHeight ?? view.props.height) || (view.name === 'RCTText' ? 20 : 100);
}

/** No real layout: every view is as wide as the window, and rows are stacked by a rough height, so that lists load. */
function layOut(siblings: readonly View[], parent?: View): void {
  for (const view of siblings) {
    // A browser shows such a text; a phone doesn't.
    if (view.name === 'RCTRawText' && view.props.text && !/Text|TSpan/.test(parent?.name ?? ''))
      host.failed({ message: `Outside a Text stands "${view.props.text}".` });
    const [content] = view.children;
    // A scroller's first child is its content, and that one's children are the rows.
    if (isScroller(view) && content) {
      let height = 0;
      // Rows of 100, 20 and 100 get the tops 0, 100 and 120, and the content becomes 220 high.
      // This comes before the step into the children, whose `topLayout` events report these tops.
      for (const row of content.children) {
        row.top = height;
        height += heightOf(row);
      }
      content.contentHeight = height;
      tell(view, 'topScroll', {
        contentOffset: { x: 0, y: 0 },
        contentSize: { width: device.width, height },
        layoutMeasurement: { width: device.width, height: heightOf(view) },
        zoomScale: 1,
      });
    }
    if (view.props.onLayout)
      tell(view, 'topLayout', { layout: { x: 0, y: view.top ?? 0, width: device.width, height: heightOf(view) } });
    if (view.name === 'RCTModalHostView') tell(view, 'topShow', {});
    if (view.name === 'RNCSafeAreaProvider') tell(view, 'topInsetsChange', frame);
    // Checked here as well as in `tell`, because `newGraphics` makes a context at each call. Its
    // new id would also make the data differ every time, so each commit would announce another
    // surface. The key must be spelled as `tell` spells it.
    if (view.name === 'ViewManagerAdapter_ExpoGL' && !told.has(`${view.tag} topSurfaceCreate`))
      tell(view, 'topSurfaceCreate', { exglCtxId: newGraphics() });
    layOut(view.children, view);
  }
}

/**
 * The last data sent, as JSON, for each view's tag and event.
 */
const told = new Map<string, string>();

function tell(view: View, event: string, data: object): void {
  const key = `${view.tag} ${event}`;
  const text = JSON.stringify(data);
  // The whole tree is laid out again at every commit. Without this stop a handler that renders on
  // a layout event would cause the next commit, the same event and so on without end.
  if (told.get(key) === text) return;
  told.set(key, text);
  later(() => fire(view, event, data), 1);
}
