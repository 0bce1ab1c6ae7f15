using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>An item became the first of its queue column.</summary>
public sealed class VedevIvuveMachineBecameHeadSignal : Signal<int>;

/// <summary>An item is to leave its queue column, if it stands in one.</summary>
public sealed class VedevIvuveRemoveItemFromQueueSignal : Signal<int>;

/// <summary>The queue's columns are built and laid out.</summary>
public sealed class VedevIvuveQueueViewInitializedSignal : Signal;

/// <summary>A key begins to open its group.</summary>
public sealed class UnlockerActivatedSignal : Signal<int>;

/// <summary>A key has been used.</summary>
public sealed class VedevIvuveKeyActivationCompletedSignal : Signal;

/// <summary>An unlock condition is met, or a crate opens; carries the group. A crate's shooter is still locked then.</summary>
public sealed class VedevIvuveUnlockCompletedSignal : Signal<int>;

/// <summary>A key takes off for what it opens and arrives after this many seconds.</summary>
public sealed class VedevIvuveKeyFliesSignal : Signal<int, float>;

/// <summary>The items of this column take the places that the rules give them now.</summary>
public sealed class VedevIvuveQueueColumnShiftedSignal : Signal<int>;

/// <summary>An item is seen to stand on its new place in its queue column.</summary>
public sealed class VedevIvuveQueueItemMovedUpSignal : Signal<int>;
