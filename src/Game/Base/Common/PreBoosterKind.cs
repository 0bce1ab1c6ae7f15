namespace Oravine.Game.Base.Common;

/// <summary>The helpers that a player can take along into a level.</summary>
public enum PreBoosterKind
{
    None = 0,
    Bomb = 1,
    Joker = 2,
    ExtraSkateboard = 3,
}

/// <summary>The button of a pre-booster was used.</summary>
public sealed class PreBoosterButtonSignal : Signal<PreBoosterKind>;

/// <summary>The bomb's button was used; each pre-booster has such a signal of its own.</summary>
public sealed class BombPreBoosterButtonSignal : Signal;

public sealed class JokerPreBoosterButtonSignal : Signal;

public sealed class ExtraSkateboardPreBoosterButtonSignal : Signal;

public static class PreBoosterMapper
{
    /// <summary>The signal of the pre-booster's own button, for <see cref="SignalBus.Get(Type)"/>.</summary>
    public static Type ToSignal(PreBoosterKind kind) => kind switch
    {
        PreBoosterKind.Bomb => typeof(BombPreBoosterButtonSignal),
        PreBoosterKind.Joker => typeof(JokerPreBoosterButtonSignal),
        PreBoosterKind.ExtraSkateboard => typeof(ExtraSkateboardPreBoosterButtonSignal),
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };

    /// <summary>The pre-booster's key in the stored level state.</summary>
    public static string ToStateName(PreBoosterKind kind) => kind switch
    {
        PreBoosterKind.Bomb => "bomb",
        PreBoosterKind.Joker => "joker",
        PreBoosterKind.ExtraSkateboard => "extraSkateboard",
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };

    /// <summary>The pre-booster's name in configuration and analytics.</summary>
    public static string ToConfigFieldName(PreBoosterKind kind) => ToStateName(kind);
}

/// <summary>A helper has done its work in the running level.</summary>
public sealed class PreBoosterUsedInLevelSignal : Signal<PreBoosterKind>;
