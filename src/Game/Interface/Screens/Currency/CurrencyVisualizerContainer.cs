using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Interface.Screens.Currency;

/// <summary>The panel at the top that the screens share: coins, lives, settings. Each screen says what of it shows.</summary>
public sealed class CurrencyVisualizerContainer : Component
{
    // What each open screen wants, the latest last. Screens close in any order, so none can remember what was before it.
    private readonly List<(object? Screen, CurrencyPanelVisibility Visibility)> _wishes = [(null, CurrencyPanelVisibility.HiddenVisibility)];

    /// <summary>The parts of the panel, each switched on while the screen in front wants it.</summary>
    public SceneObject? Coins { get; init; }

    public SceneObject? Lives { get; init; }

    public SceneObject? Settings { get; init; }

    public SceneObject? TopBadges { get; init; }

    /// <summary>What shows now. A change lasts until the screen in front closes.</summary>
    public CurrencyPanelVisibility CurrencyPanelVisibility
    {
        get => _wishes[^1].Visibility;
        set
        {
            _wishes[^1] = (_wishes[^1].Screen, value);
            Apply(value);
        }
    }

    /// <summary>Shows the panel as a screen wants it, until that screen closes or another one opens.</summary>
    public void ShowFor(object screen, CurrencyPanelVisibility visibility)
    {
        _wishes.RemoveAll(wish => wish.Screen == screen);
        _wishes.Add((screen, visibility));
        Apply(visibility);
    }

    /// <summary>The screen that the panel shows for has got another place.</summary>
    public void MoveWith(object screen, int sortingOrder)
    {
        var index = _wishes.FindIndex(wish => wish.Screen == screen);
        if (index < 0)
            return;
        _wishes[index] = (screen, _wishes[index].Visibility with { SortingOrder = sortingOrder });
        Apply(CurrencyPanelVisibility);
    }

    public void Release(object screen)
    {
        if (_wishes.RemoveAll(wish => wish.Screen == screen) > 0)
            Apply(CurrencyPanelVisibility);
    }

    public void SetInteractable(bool value) => ((Element)Owner).CatchesTaps = value;

    private void Apply(CurrencyPanelVisibility visibility)
    {
        Owner.Active = visibility.ShowsAnything;
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Screens, visibility.SortingOrder);
        Show(Coins, visibility.ShowCoin);
        Show(Lives, visibility.ShowLife);
        Show(Settings, visibility.ShowSettings);
        Show(TopBadges, visibility.ShowTopBadges);
    }

    private static void Show(SceneObject? part, bool isShown)
    {
        if (part != null)
            part.Active = isShown;
    }
}
