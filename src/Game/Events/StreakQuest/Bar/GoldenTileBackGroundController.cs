using Oravine.Game.Interface.Screens.Sorting;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>Darkens the lobby behind a reward that is claimed.</summary>
public sealed class GoldenTileBackGroundController : Component
{
    private const int BackgroundCollectableClaimableOrder = 1;
    private const int BackgroundCollectableRewardedOrder = 3;
    private const float Duration = 0.5f;
    private const float DarkAlpha = 0.85f;

    private readonly Canvas _canvas = new();
    private readonly SortOrderCanvasElement _orderElement;

    // Larger than any display, for the bar does not stand in its middle.
    private readonly Picture _backgroundImage = new(null, "Quest darkness")
    {
        Size = new(9000), Color = Palette.Dim.WithAlpha(1), Tappable = true, IgnoresParentGroups = true, Active = false,
    };

    public GoldenTileBackGroundController()
    {
        _orderElement = new(BackgroundCollectableClaimableOrder, _canvas);
        _backgroundImage.Content = [_canvas, _orderElement, this];
    }

    public Element Element => _backgroundImage;

    public void Deactivate()
    {
        Tweens.Kill(_backgroundImage);
        (_backgroundImage.Active, _backgroundImage.Alpha) = (false, 0);
    }

    public void PrepareReward() => _orderElement.LocalSortOrder = BackgroundCollectableRewardedOrder;

    public void PrepareCollectable() => _orderElement.LocalSortOrder = BackgroundCollectableClaimableOrder;

    /// <returns>The seconds that it takes.</returns>
    public float Darken()
    {
        Deactivate();
        _backgroundImage.Active = true;
        _backgroundImage.FadeTo(DarkAlpha, Duration).Unscaled();
        return Duration;
    }

    public float Enlight()
    {
        Tweens.Kill(_backgroundImage);
        _backgroundImage.FadeTo(0, Duration).Unscaled().OnComplete(Deactivate);
        return Duration;
    }
}
