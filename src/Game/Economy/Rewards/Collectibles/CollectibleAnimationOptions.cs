using System.ComponentModel.DataAnnotations;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>How gifts fly. Times are in seconds, lengths in the interface's units.</summary>
public sealed record CollectibleAnimationOptions
{
    public static CollectibleAnimationOptions Shipped => field ??= SettingsFile.Load<CollectibleAnimationOptions>("collectibles");

    /// <summary>Divides the flight time of all that has no timing of its own.</summary>
    [Range(0.1, 10)]
    public float CoinsAnimationsSpeedMultiplier { get; init; } = 2;

    /// <summary>The flight of the amount text.</summary>
    public required float MoveDuration { get; init; }

    /// <summary>The size on arrival, as a part of the size at the start.</summary>
    public required float LastScale { get; init; }

    /// <summary>The same for event currencies.</summary>
    public float LotusLastScale { get; init; } = 0.5f;

    public required Curve AnimationCurve { get; init; }

    /// <summary>How far to the side an event currency bows.</summary>
    public required float CurveXPosition { get; init; }

    public float DelayPerCoin { get; init; } = 0.07f;

    /// <summary>From the last arrival until whoever waits for the flights goes on.</summary>
    public float DelayAfterCollect { get; init; } = 0.7f;

    /// <summary>After an event's currency has arrived; other gifts set out as long before the one ahead of them arrives.</summary>
    public float DelayBeforeCreateNextGift { get; init; } = 0.8f;

    public float VanityTokensDelay { get; init; } = 0.2f;

    public float ScaleDuration { get; init; } = 0.2f;

    /// <summary>Each piece starts a random way from its anchor; half as far again sideways.</summary>
    public required float MinPositionDistance { get; init; }

    public required float MaxPositionDistance { get; init; }

    public bool StartAnimationWithScale0 { get; init; }
}
