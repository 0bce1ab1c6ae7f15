using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The gear that opens the settings, in the lobby and in a level.</summary>
public static class SettingsScreenOpenButton
{
    /// <summary>The lobby's button, for tutorials.</summary>
    public const string LobbyTarget = "lobby_settings";

    private static bool IsMenu => ServiceLocator.Get<SettingsPopupNameResolver>()?.NewMenuEnabled == true;

    public static SmallButton Build(SettingsLocation location)
    {
        var isInLobby = location == SettingsLocation.Lobby;
        var button = SmallButton.WithIcon(isInLobby ? "icons/gear" : "icons/pause", () => OnSettingsButtonDown(location));
        button.Name = "Settings";
        if (isInLobby)
        {
            TutorialObject.On(button, LobbyTarget).Add(new LobbyIcon(button.Icon));
            button.Add(SettingsNotificationMarkView.Make(SettingsButton.All).At(Side.TopRight, 14, 14));
            button.Icon.Add(new SettingsPopupSignalResponder(null, _ => button.Icon, SignalResponderAnimationData.Default));
        }

        return button;
    }

    /// <summary>Opens the settings at once, or in their turn. The signal that pauses the level is raised first.</summary>
    public static void OpenSettings(SettingsLocation location)
    {
        var resolver = ServiceLocator.Get<SettingsPopupNameResolver>()!;
        var arguments = new SettingsScreenArguments(location, SignalBus.Get<SettingsPopupClosedSignal>().Invoke);
        SignalBus.Get<SettingsPopupOpenedSignal>().Invoke();
        if (ServiceLocator.Get<IActionSequencerService>() is { IsLayeringEnabled: true } sequencer)
        {
            sequencer.AddAction(sequencer.ActiveSequenceKind, new ShowScreenGameAction<SettingsScreenArguments>(
                resolver.GetName, arguments, sequencer.GetLayer(ActionCluster.Settings)));
        }
        else
        {
            UIContainer.Instance!.ScreenManager.OpenScreen(resolver.GetName(), arguments);
        }
    }

    private static void OnSettingsButtonDown(SettingsLocation location)
    {
        var analytics = AppCycleAnalyticsService.Instance;
        if (IsMenu)
            analytics.SendMenuButtonClickedStat(location);
        else
            analytics.SendSettingsButtonClickedStat(location);
        OpenSettings(location);
    }

    /// <summary>Shows whether the button leads to the settings or to the menu. The configuration that says so may come late.</summary>
    private sealed class LobbyIcon(Picture icon) : Component
    {
        private const string Menu = "icons/menu";

        protected override void OnEnable()
        {
            if (!IsMenu || icon.Art == Menu)
                return;
            icon.Art = Menu;
            SignalBus.Get<HamburgerMenuAppearedSignal>().Invoke();
        }
    }
}
