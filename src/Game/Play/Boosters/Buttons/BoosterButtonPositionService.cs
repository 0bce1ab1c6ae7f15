using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>Tells who points at a booster's button where it stands.</summary>
public interface IBoosterButtonPositionService
{
    /// <summary>What the bar covers of the level, seen from the middle of the display; none while no bar stands there.</summary>
    Rect? BarPosition { get; }

    void RegisterButtonHolder(BoosterButtonsHolder holder);

    /// <summary>Seen from the middle of the display; none while no bar stands there.</summary>
    Rect? GetBoosterButtonPosition(BoosterType boosterType);
}

public sealed class BoosterButtonPositionService : IBoosterButtonPositionService
{
    private BoosterButtonsHolder? _holder;

    // The resting place, also while the bar is still sliding in.
    public Rect? BarPosition => _holder is { IsActive: true, WorldRect: var bar } ? bar with { X = bar.X - _holder.Offset.X, Y = bar.Y - _holder.Offset.Y } : null;

    public void RegisterButtonHolder(BoosterButtonsHolder holder) => _holder = holder;

    public Rect? GetBoosterButtonPosition(BoosterType boosterType) =>
        _holder is { IsActive: true } ? _holder.GetBoosterButtonPosition(boosterType) : null;
}
