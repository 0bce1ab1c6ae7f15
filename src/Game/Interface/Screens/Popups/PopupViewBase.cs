using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>
/// A pop-up of the <see cref="IPopupService"/>, on the root of its template. Without scenarios of its own, its panel pops
/// in and out.
/// </summary>
public abstract class PopupViewBase : Component, IPopupView, IPressGuard
{
    private Task? _closing;

    /// <summary>Raised when the pop-up is out of sight, just before <see cref="IsClosed"/> turns true.</summary>
    public event Action? OnClosed;

    public ScenarioBase? ShowScenario { get; init; }

    public ScenarioBase? HideScenario { get; init; }

    public bool IsClosed { get; private set; }

    /// <summary>False for what the player doesn't have to close, as a bubble or a curtain.</summary>
    public virtual bool IsWindow => true;

    /// <summary>It has been closed. Until it is out of sight it stops taps, but none of them counts.</summary>
    public bool IsOnItsWayOut { get; private set; }

    bool IPressGuard.Takes(PointerEvent press) => !IsOnItsWayOut;

    public virtual void Close() => CloseAsync().Forget();

    /// <summary>Tapping twice closes once.</summary>
    public virtual Task CloseAsync()
    {
        IsOnItsWayOut = true;
        return _closing ??= HideAsync();
    }

    public virtual Task ShowAsync() => ShowScenario.Exists() ? ShowScenario.ExecuteCommands() : PopIn();

    public virtual void SetCanvasOrder(int sortingOrder)
    {
        if (!Owner.Exists())
            return;
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Popups, sortingOrder);
    }

    /// <summary>Whether a press at a point of the display falls on the pop-up's content.</summary>
    public virtual bool PressedWithinBounds(Vector2 position) => false;

    /// <summary>Tells the end of a pop-up that failed while it was shown.</summary>
    internal void GiveUp()
    {
        _closing ??= Task.CompletedTask;
        TellClosed();
    }

    private async Task HideAsync()
    {
        ShowScenario.CancelExecutionSafe();
        try
        {
            await (HideScenario.Exists() ? HideScenario.ExecuteCommands() : PopOut());
        }
        finally
        {
            // A pop-up that can't play its exit goes all the same: what stayed would block the game.
            TellClosed();
        }
    }

    private void TellClosed()
    {
        if (IsClosed)
            return;
        OnClosed?.Invoke();
        IsClosed = true;
    }

    /// <summary>The entrance where no scenario plays it.</summary>
    protected virtual Task PopIn()
    {
        if (GetBelow<Dim>() is { } dim)
        {
            dim.Alpha = 0;
            dim.FadeTo(1, 0.25f).Unscaled();
        }

        return GetBelow<Panel>()?.PopIn().Finished() ?? Task.CompletedTask;
    }

    protected virtual Task PopOut()
    {
        GetBelow<Dim>()?.FadeTo(0, 0.15f).Unscaled();
        if (GetBelow<Panel>() is not { } panel)
            return Task.CompletedTask;
        // An entrance that still runs would pull the other way.
        Tweens.Kill(panel);
        return panel.PopOut().Finished();
    }
}
