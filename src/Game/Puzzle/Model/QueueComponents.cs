using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model;

/// <summary>The entity stands in a queue column.</summary>
public sealed class QueueItemComponent : IComponent;

/// <summary>A queue item that never holds up its column: at the head it always counts as pickable.</summary>
public sealed class NonBlockingQueueItemComponent : IComponent;

/// <summary>A queue item that leaves its column for good when its group is unlocked; others only lose their lock.</summary>
public sealed class DestroyOnUnlockedComponent : IComponent;

/// <summary>A shooter and its bullets left.</summary>
public sealed class ShooterComponent : IComponent
{
    public BindableProperty<int> Amount { get; } = new();
}

/// <summary>A shooter on the treadmill: the part of the lap that it has done, from 0 to 1.</summary>
public sealed class TreadmillProgressComponent : IComponent
{
    public BindableProperty<float> PathProgress { get; } = new();

    /// <summary>Whether the shooter has landed on its tray; before, it neither moves nor fires.</summary>
    public bool IsViewReady { get; set; }
}

/// <summary>A shooter whose colour is hidden; taking the component away reveals it.</summary>
public sealed class HiddenShooterComponent : IComponent;

/// <summary>A key: at the head of its column it unlocks the target group.</summary>
public sealed class UnlockComponent : IComponent
{
    public int TargetGroupId { get; set; }
}

/// <summary>One half of a pair shooter.</summary>
public sealed class PairComponent : IComponent
{
    public string Side { get; set; } = "";
}

/// <summary>A shooter that hits any colour.</summary>
public sealed class JokerComponent : IComponent
{
    public PreBoosterSource Source { get; set; }
}

/// <summary>A firework waiting in a queue column.</summary>
public sealed class FireworkComponent : IComponent
{
    public bool IsActivated { get; set; }
    public PreBoosterSource Source { get; set; }
}

/// <summary>A shooter that flips between two states, such as locked and free.</summary>
public sealed class ToggledComponent : IComponent
{
    public bool State { get; set; }
    public ToggledCondition Condition { get; set; }
    public ToggledMethod Method { get; set; }
}

public enum ToggledCondition
{
    QueueSelection = 0,
}

public enum ToggledMethod
{
    Locked = 0,
}

/// <summary>Names a further blocker view, such as a crate or ice, drawn over a queue item.</summary>
public sealed class ExtraLayerViewComponent : IComponent
{
    public string? ViewTypeId { get; set; }
}

/// <summary>A locked holder slot, freed when the collectable of its unlock group is collected.</summary>
public sealed class HolderLockComponent : IComponent
{
    public HolderUnlockMethod UnlockMethod { get; set; }
    public int UnlockGroupId { get; set; } = -1;
}

public enum HolderUnlockMethod
{
    Collectable = 0,
}
