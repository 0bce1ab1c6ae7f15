using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

// One shot raises, in this order: cell damaged, bullet fired, colour layer changed (if so); the hit follows when the bullet lands.

/// <summary>A cell was damaged.</summary>
public sealed class VedevIvuveCellDamagedSignal : Signal<VedevIvuveCellDamagedPayload>;

/// <summary>A bullet was fired; what it does has already been settled.</summary>
public sealed class VedevIvuveBulletFiredSignal : Signal<VedevIvuveBulletFiredSignalPayload>;

/// <summary>A bullet, a firework or an unlock reached its cell.</summary>
public sealed class VedevIvuveBulletHitSignal : Signal<VedevIvuveBulletHitPayload>;

/// <summary>The last cell of a group's sequence was destroyed, at this x and y.</summary>
public sealed class VedevIvuveTailCellDestroyedSignal : Signal<int, int>;
