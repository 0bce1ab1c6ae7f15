using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The gear that opens the settings, in the lobby and in a level.</summary>
public static class SettingsScreenOpenButton
{
    public static SmallButton Build(SettingsLocation location) =>
        SmallButton.WithIcon(location == SettingsLocation.Lobby ? "icons/gear" : "icons/pause", () => OnSettingsButtonDown(location));

    /// <summary>Opens the settings at once, or in their turn. Who must stand still meanwhile hears of it first.</summary>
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
        ServiceLocator.Get<IAppCycleAnalyticsService>()?.SendSettingsButtonClickedStat(location);
        OpenSettings(location);
    }
}
