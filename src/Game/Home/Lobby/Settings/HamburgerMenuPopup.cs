using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The lobby's menu: the player's profile and accounts, friends, and the way to the settings.</summary>
public sealed class HamburgerMenuPopup : PopUp
{
    public const string Name = "HamburgerMenuPopup";

    private readonly AuthPanelView _accounts = new("Settings", needsTokenLogin: false);
    private SettingsScreenArguments _arguments = new(SettingsLocation.Lobby);
    private IGameSettingsService _settings = null!;
    private IOfflineService _offline = null!;
    private SmallButton _inviteFriends = null!;

    private static AppCycleAnalyticsService Analytics => AppCycleAnalyticsService.Instance;

    public override string GetName() => Name;

    [Inject]
    public void Inject(IGameSettingsService settings, IOfflineService offline) => (_settings, _offline) = (settings, offline);

    public override void Activate(ScreenArguments? screenArguments)
    {
        SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(true);
        base.Activate(screenArguments);
        _arguments = screenArguments as SettingsScreenArguments ?? new(SettingsLocation.Lobby);
        _accounts.Activate();
        _inviteFriends.Active = _settings.IsInviteFriendsButtonActive;
        Analytics.SendMenuImpressionEvent(_arguments.Location);
        SignalBus.Get<HamburgerMenuPopupOpenedSignal>().Invoke();
        _settings.PreloadPrivacyPreferences(DestroyToken).Forget();
    }

    public override void OnCloseButtonDown()
    {
        Analytics.SendInsideSettingsButtonClickedStat(_arguments.Location, "X");
        base.OnCloseButtonDown();
    }

    protected override void OnClosing() => SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(false);

    private void OnEditProfileButtonDown()
    {
        ProfileEditOpener.Open();
        Analytics.SendInsideSettingsButtonClickedStat(_arguments.Location, "Edit Profile");
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
    }

    private void OnInviteFriendsButtonDown()
    {
        if (_offline.IsOffline)
        {
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
            return;
        }

        _settings.OpenInviteFriends(_arguments);
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
    }

    private void OnSettingsButtonDown()
    {
        Analytics.SendInsideSettingsButtonClickedStat(_arguments.Location, "settings");
        Analytics.SendSettingsButtonClickedStat(SettingsLocation.HamburgerMenu);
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
        popUp._inviteFriends = new(Text.Of("INVITE_FRIENDS"), popUp.OnInviteFriendsButtonDown, icon: "icons/mail") { Size = new(820, 156) };
        return MessageLayout.Build(
            popUp, Name, Text.Of("MENU"), popUp.OnCloseButtonDown, new ProfileCard(popUp.OnEditProfileButtonDown), popUp._inviteFriends, popUp._accounts.Panel,
            new SmallButton(Text.Of("SETTINGS"), popUp.OnSettingsButtonDown, icon: "icons/gear") { Size = new(820, 156) });
    }
}
