using Oravine.Engine.Graphics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>Tells who points at a booster's button where it stands.</summary>
public interface IBoosterButtonPositionService
{
    void RegisterButtonHolder(BoosterButtonsHolder holder);

    /// <summary>Seen from the middle of the display; none while no bar stands there.</summary>
    Rect? GetBoosterButtonPosition(BoosterType boosterType);
}

public sealed class BoosterButtonPositionService : IBoosterButtonPositionService
{
    private BoosterButtonsHolder? _holder;

    public void RegisterButtonHolder(BoosterButtonsHolder holder) => _holder = holder;

    public Rect? GetBoosterButtonPosition(BoosterType boosterType) =>
        _holder is { IsActive: true } ? _holder.Buttons.First(button => button.BoosterType == boosterType).WorldRect : null;
}
