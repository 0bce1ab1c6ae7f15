namespace Oravine.Game.Base.Common;

/// <summary>The helpers that a player can use inside a level.</summary>
public enum BoosterType
{
    Merger = 0,
    Claw = 1,
    Propeller = 2,
    AddSlot = 3,
}

// One of these tells that the player wants to buy the booster whose button was tapped.

public sealed class MergerButtonSignal : Signal;

public sealed class ClawButtonSignal : Signal;

public sealed class PropellerButtonSignal : Signal;

public sealed class AddSlotButtonSignal : Signal;

public static class BoosterSignalMapper
{
    /// <summary>The signal of the booster's button, for <see cref="SignalBus.Get(Type)"/>.</summary>
    public static Type ToSignal(BoosterType kind) => kind switch
    {
        BoosterType.Merger => typeof(MergerButtonSignal),
        BoosterType.Claw => typeof(ClawButtonSignal),
        BoosterType.Propeller => typeof(PropellerButtonSignal),
        BoosterType.AddSlot => typeof(AddSlotButtonSignal),
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };
}

public static class BoosterToStringMapper
{
    /// <summary>The booster's key in the stored level state.</summary>
    public static string AsString(BoosterType kind) => kind switch
    {
        BoosterType.Merger => "merger",
        BoosterType.Claw => "claw",
        BoosterType.Propeller => "propeller",
        BoosterType.AddSlot => "addSlot",
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };
}
