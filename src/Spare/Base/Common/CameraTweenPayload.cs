namespace Oravine.Game.Base.Common;

/// <summary>How a camera travels to another place.</summary>
public sealed record CameraTweenPayload
{
    /// <summary>In seconds, as is the longest.</summary>
    public float MinTweenDuration { get; init; } = 1;

    public float MaxTweenDuration { get; init; } = 5;

    public Ease MovementEase { get; init; } = Ease.OutCubic;

    public Ease ScaleEase { get; init; } = Ease.OutCubic;
}
