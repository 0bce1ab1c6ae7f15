using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Store.Purchases;

/// <summary>Keeps taps from the game while a purchase runs, below the questions about it. What takes longer is seen to be going on.</summary>
internal sealed class PurchaseOverlay
{
    private const string Template = "PurchaseOverlay";
    private const float SecondsUnseen = 0.4f;

    private Element? _view;

    public void SetShown(bool isShown)
    {
        if (isShown && !_view.Exists() && UIContainer.Instance is { } root)
            root.SystemParent.Add(_view = (Element)Templates.Create(Template));
        if (!_view.Exists() || _view.Active == isShown)
            return;
        _view.Active = isShown;
        _view.Alpha = 0;
        if (isShown)
            _view.FadeTo(1, 0.2f).Delay(SecondsUnseen).Unscaled();
    }

    [Template(Template)]
    private static SceneObject Build() => new Slot("PurchaseOverlay")
    {
        Inset = default, Active = false, Tappable = true,
        Content =
        [
            new Plate(Moulds.Pill with { Radius = 140 }) { Size = new(280) },
            new Picture("icons/loading") { Size = new(190), Content = [new LoadingCircle { PlaysOnEnable = true }] },
            new Canvas { OverrideSorting = true, Layer = SortingLayers.Popups, Order = short.MaxValue - 1 },
        ],
    };
}
