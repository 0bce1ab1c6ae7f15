namespace Oravine.Game.Events.SeasonPass.Path;

/// <summary>How the path of missions is measured and moves. Times are in seconds.</summary>
public sealed record QiroPassPathRewardsConfig
{
    private static QiroPassPathRewardsConfig? _default;

    public static QiroPassPathRewardsConfig Default => _default ??= SettingsFile.Load<QiroPassPathRewardsConfig>("season-pass-path");

    public required List<QiroPassScrollElementData> ScrollElementHeightSize { get; init; }

    /// <summary>Where an item stands that the path is scrolled to, as a part of the window's height.</summary>
    public required float NormalizedOffsetFromViewportStart { get; init; }

    /// <summary>The point of the item that stands there, as a part of its height.</summary>
    public required float NormalizedPositionOfItemPivotToUse { get; init; }

    public required Curve EaseInAnimationCurve { get; init; }

    public required Curve EaseOutAnimationCurve { get; init; }

    /// <summary>When the line passes several missions at once.</summary>
    public required Ease MultipleAnimationEase { get; init; }

    /// <summary>Only whole seconds count.</summary>
    public required float DelayProgressStartAfterBorderRemove { get; init; }

    public required float SingleMissionDuration { get; init; }

    /// <summary>For each of the missions.</summary>
    public required float MultipleMissionDuration { get; init; }

    public required float LastMissionVaultActivationDuration { get; init; }

    /// <summary>For each mission that the tutorial scrolls past.</summary>
    public required float FtueMissionDurationScroll { get; init; }
}

public sealed record QiroPassScrollElementData
{
    public required QiroPassScrollElement QiroPassScrollElement { get; init; }

    public required int Height { get; init; }
}

/// <summary>How the tip of the vault's bar moves along it.</summary>
public sealed record QiroPassVaultProgressBarConfig
{
    private static QiroPassVaultProgressBarConfig? _default;

    public static QiroPassVaultProgressBarConfig Default => _default ??= SettingsFile.Load<QiroPassVaultProgressBarConfig>("season-pass-vault-bar");

    public required float MinTipPosX { get; init; }

    public required float MaxTipPosX { get; init; }

    public required float ClampMaxTipPosition { get; init; }

    /// <summary>Below so much, no tip is seen.</summary>
    public required float ProgressBarTipAnimationTriggerAmount { get; init; }

    /// <summary>From so much on, the tip no longer plays by itself.</summary>
    public required float ProgressBarTipNoAnimationTriggerAmount { get; init; }
}
