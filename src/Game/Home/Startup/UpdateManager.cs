using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Startup;

/// <summary>Tells during the start that there is a newer version: one that the player may put off, or one without which the game ends here.</summary>
public sealed class UpdateManager : Component
{
    private readonly SceneObject _forceUpdatePopup;
    private readonly SceneObject _softUpdatePopup;
    private TaskCompletionSource<bool>? _softUpdateClosed;

    private UpdateManager()
    {
        _forceUpdatePopup = BuildPopup("ForceUpdate", "FORCE_UPDATE_TEXT", OnForceUpdateClicked, onClose: null);
        _softUpdatePopup = BuildPopup("SoftUpdate", "SOFT_UPDATE_TEXT", OnSoftUpdateConfirm, OnSoftUpdatePopupClose);
    }

    // This scene stands before the services do.
    private static IAppCycleAnalyticsService Analytics => QiroApplication.RootContainer.Resolve<IAppCycleAnalyticsService>();

    public static SceneObject Build()
    {
        var manager = new UpdateManager();
        return new Slot("Update")
        {
            Inset = default,
            Content = [manager._forceUpdatePopup, manager._softUpdatePopup, new Canvas { OverrideSorting = true, Layer = SortingLayers.WeakConnection }, manager],
        };
    }

    /// <summary>It can't be closed.</summary>
    public void DisplayForceUpdatePopup()
    {
        Show(_forceUpdatePopup);
        Analytics.SendForceUpdateDisplayedStat();
    }

    /// <summary>Ends when the player has closed it; going to the update leaves it open.</summary>
    public Task<bool> DisplaySoftUpdatePopup()
    {
        Show(_softUpdatePopup);
        Analytics.SendSoftUpdateDisplayedStat();
        return (_softUpdateClosed ??= new()).Task;
    }

    private static SceneObject BuildPopup(string name, string message, Action onUpdate, Action? onClose)
    {
        var popup = MessageLayout.Build(
            new UpdatePopupView(), name, Text.Of("UPDATE_AVAILABLE_HEADER_TEXT"), onClose,
            MessageLayout.Icon("icons/download"), MessageLayout.Message(Text.Of(message)), new BigButton(Text.Of("UPDATE_BUTTON"), onUpdate));
        popup.Active = false;
        return popup;
    }

    private static void Show(SceneObject popup)
    {
        popup.Active = true;
        popup.GetBelow<Panel>()!.PopIn();
    }

    private static void OnForceUpdateClicked()
    {
        Analytics.SendForceUpdateClickedStat();
        new UpdateCommand().Execute();
    }

    private static void OnSoftUpdateConfirm()
    {
        Analytics.SendSoftUpdateClickedStat();
        new UpdateCommand().Execute();
    }

    private void OnSoftUpdatePopupClose()
    {
        Analytics.SendSoftUpdateClosedStat();
        _softUpdatePopup.Active = false;
        Interlocked.Exchange(ref _softUpdateClosed, null)?.SetResult(true);
    }

    private sealed class UpdatePopupView : Component;
}
