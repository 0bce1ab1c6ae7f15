using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The lobby's menu: the player's account and the way to the settings.</summary>
public sealed class HamburgerMenuPopup : PopUp
{
    public const string Name = "HamburgerMenuPopup";

    private readonly AuthPanelView _accounts = new(AuthController.SettingsSource);
    private SettingsScreenArguments _arguments = new(SettingsLocation.Lobby);

    private static IAppCycleAnalyticsService? Analytics => ServiceLocator.Get<IAppCycleAnalyticsService>();

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(true);
        base.Activate(screenArguments);
        _arguments = screenArguments as SettingsScreenArguments ?? new(SettingsLocation.Lobby);
        _accounts.Activate();
        Analytics?.SendMenuImpressionEvent(_arguments.Location);
        SignalBus.Get<HamburgerMenuPopupOpenedSignal>().Invoke();
    }

    public override void OnCloseButtonDown()
    {
        Analytics?.SendInsideSettingsButtonClickedStat(_arguments.Location, "X");
        base.OnCloseButtonDown();
    }

    protected override void OnClosing() => SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(false);

    private void OnSettingsButtonDown()
    {
        Analytics?.SendInsideSettingsButtonClickedStat(_arguments.Location, "settings");
        Analytics?.SendSettingsButtonClickedStat(SettingsLocation.HamburgerMenu);
        var arguments = new SettingsScreenArguments(SettingsLocation.HamburgerMenu, LastScreenArguments?.OnCompleteAction);
        var screens = UIContainer.Instance!.ScreenManager;
        if (ServiceLocator.Get<IActionSequencerService>() is { IsLayeringEnabled: true } sequencer)
        {
            sequencer.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<SettingsScreenArguments>(
                () => SettingsPopUpLifeSystem.FullName, arguments, sequencer.GetLayer(ActionCluster.Settings)));
        }
        else
        {
            screens.OpenScreen(SettingsPopUpLifeSystem.FullName, arguments);
        }

        screens.CloseScreen(Name);
    }

    [Template("Screens/" + Name)]
    private static SceneObject Build()
    {
        var popUp = new HamburgerMenuPopup();
        return MessageLayout.Build(
            popUp, Name, Text.Of("MENU"), popUp.OnCloseButtonDown, popUp._accounts.Panel,
            new SmallButton(Text.Of("SETTINGS"), popUp.OnSettingsButtonDown, icon: "icons/gear") { Size = new(820, 156) });
    }
}
