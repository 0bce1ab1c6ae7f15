using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Base.Foundation;

/// <summary>
/// The back key: does what the closing button of the topmost window does, and leaves the game from the lobby's bare home page.
/// One press is one step, however long it is held.
/// </summary>
public sealed class EscapeCommandManager : Component, IUpdate
{
    private const double ClickPeriod = 0.4;

    // A key that is held, or pressed twice, was meant for what stood before the home page.
    private const double CalmBeforeQuitting = 1;

    private IPopupService _popups = null!;
    private double _lastClickTime;
    private double _calmSince;
    private bool _wasDown;

    public void Update()
    {
        var (now, isDown) = (Stage.Clock.Time, Keys.IsDown(Key.Back));
        var isPressed = isDown && !_wasDown;
        _wasDown = isDown;
        // A bubble lies above everything else.
        if (isPressed && Stage.FindAll<BubbleDisplayerManager>().FirstOrDefault(static bubbles => bubbles.IsBubbleShown) is { } shown)
        {
            shown.HideBubble();
            (_lastClickTime, _calmSince) = (now, now);
            return;
        }

        var isAtHome = IsAtHome();
        if (isDown && isAtHome && now - _calmSince >= CalmBeforeQuitting && Stage.Find<LobbyTutorialCanvas>() == null)
            Platform.Quit();
        if (isDown || !isAtHome)
            _calmSince = now;

        if (!isPressed || now - _lastClickTime < ClickPeriod)
            return;
        _lastClickTime = now;
        if (UIContainer.Instance is not { Curtain.BlocksInput: false })
            return;
        var wayOut = WayOut.OfTopmostWindow();
        // The press of a mouse would have closed tooltips, too.
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        if (wayOut != null)
            Pointer.Click(wayOut);
    }

    protected override void OnCreate()
    {
        _popups = QiroApplication.RootContainer.Resolve<IPopupService>();
        // A key that is still down from before does not count.
        (_lastClickTime, _calmSince, _wasDown) = (Stage.Clock.Time, Stage.Clock.Time, true);
    }

    private bool IsAtHome() =>
        UIContainer.Instance is { Curtain.BlocksInput: false, MenuManager.IsInMainScreen: true } root
        && root.ScreenManager.Peek()?.GetName() == "LobbyScreenLifeSystem"
        && _popups.PopupsContainer is not { Children.Count: > 0 };
}
