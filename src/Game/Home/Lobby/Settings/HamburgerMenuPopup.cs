/*
 * Builds the lobby menu and runs what its buttons do. Build creates the pop-up once and wires the
 * buttons to its methods, and Activate refreshes them on each opening, so the injected services
 * must be in place by then. The location kept in _arguments goes into the reports of the menu and
 * into the invitations. Both invitations pass through WhileOnline, and each button that leads
 * elsewhere closes the menu when its work is done.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>The lobby's menu: the player's profile and accounts, friends, and the way to the settings.</summary>
public sealed class HamburgerMenuPopup : PopUp
{
    /// <summary>
    /// Serves as screen name, as the end of the template path and as the key for closing, so all
    /// three change together.
    /// </summary>
    public const string Name = "HamburgerMenuPopup";

    /// <summary>The partners' button, for tutorials.</summary>
    public const string PartnersTarget = "menu_partners";

    // The event's pop-up has come in by then.
    private const double PartnersCloseSeconds = 0.3;

    private readonly AuthPanelView _accounts = new("Settings");
    private readonly Column _partners = new(12, "Partners");
    private readonly Label _partnersTooltip = new(name: "Partners tooltip") { Size = new(800, 48), Style = Lettering.OneLine(36), Color = Palette.Umber };
    private SettingsScreenArguments _arguments = new(SettingsLocation.Lobby);
    private IGameSettingsService _settings = null!;
    private IOfflineService _offline = null!;
    private IActionSequencerService _sequencer = null!;
    /// <summary>
    /// Both buttons need callbacks on the instance, which a field initializer can't refer to, so
    /// Build assigns them after construction.
    /// </summary>
    private SmallButton _inviteFriends = null!;
    private SmallButton _invitePartners = null!;

    private static AppCycleAnalyticsService Analytics => AppCycleAnalyticsService.Instance;

    public override string GetName() => Name;

    [Inject]
    public void Inject(IGameSettingsService settings, IOfflineService offline, IActionSequencerService sequencer) =>
        (_settings, _offline, _sequencer) = (settings, offline, sequencer);

    /// <summary>
    /// Arguments of another type, or none, count as an opening from the lobby. The status signal
    /// sent here with true has its counterpart in OnClosing, which sends false.
    /// </summary>
    public override void Activate(ScreenArguments? screenArguments)
    {
        SignalBus.Get<SettingsPopUpStatusSignal>().Invoke(true);
        base.Activate(screenArguments);
        _arguments = screenArguments as SettingsScreenArguments ?? new(SettingsLocation.Lobby);
        _accounts.Activate();
        _inviteFriends.Active = _settings.IsInviteFriendsButtonActive;
        ShowPartners();
        Analytics.SendMenuImpressionEvent(_arguments.Location);
        SignalBus.Get<HamburgerMenuPopupOpenedSignal>().Invoke();
        // Not awaited, so the menu is usable while the privacy choices load. DestroyToken ties the
        // loading to the life of this pop-up.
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

    /// <summary>
    /// Either the button can be tapped or the tooltip is shown, never both. The text is set only in
    /// the disabled case, because the service has no reason key to give while partners can be
    /// invited.
    /// </summary>
    private void ShowPartners()
    {
        var isEnabled = _settings.IsInvitePartnerButtonEnabled;
        (_invitePartners.Interactable, _partnersTooltip.Active) = (isEnabled, !isEnabled);
        if (!isEnabled)
            _partnersTooltip.Text = Text.Of(_settings.InvitePartnerButtonTooltipKey, _settings.InvitePartnerButtonTooltipKey);
    }

    /// <summary>
    /// The closing is part of the action, so an offline tap shows the message and leaves the menu
    /// open.
    /// </summary>
    private void OnInviteFriendsButtonDown() => WhileOnline(() =>
    {
        _settings.OpenInviteFriends(_arguments);
        UIContainer.Instance!.ScreenManager.CloseScreen(Name);
    });

    private void OnPartnersButtonDown() => WhileOnline(() => OpenPartners().Forget());

    /// <summary>
    /// The button is locked first so that a second tap can't ask the event again during the wait;
    /// ShowPartners sets it anew at the next Activate. The service may take up to two seconds and
    /// 0.3 more follow, so the menu can stay for about 2.3 seconds after the tap.
    /// </summary>
    private async Task OpenPartners()
    {
        _invitePartners.Interactable = false;
        await _settings.OpenInvitePartner(_arguments);
        await Wait.Seconds(PartnersCloseSeconds, DestroyToken);
        UIContainer.Instance!.ScreenManager.CloseScreenNow(Name);
    }

    /// <summary>
    /// Checks the connection once, at the tap. Losing it later doesn't stop an action that has
    /// begun.
    /// </summary>
    private void WhileOnline(Action action)
    {
        if (_offline.IsOffline)
            SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.General);
        else
            action();
    }

    /// <summary>
    /// Sends two reports: the first tells where the menu itself was opened from, the second names
    /// the menu as the way into the settings. The new arguments carry on the completion action this
    /// menu was opened with, or null if there was none.
    /// </summary>
    private void OnSettingsButtonDown()
    {
        Analytics.SendInsideSettingsButtonClickedStat(_arguments.Location, "settings");
        Analytics.SendSettingsButtonClickedStat(SettingsLocation.HamburgerMenu);
        var arguments = new SettingsScreenArguments(SettingsLocation.HamburgerMenu, LastScreenArguments?.OnCompleteAction);
        var screens = UIContainer.Instance!.ScreenManager;
        // With layering the settings are queued as a lobby action in the layer of their cluster,
        // otherwise they are opened directly. The menu is closed in both cases.
        if (_sequencer.IsLayeringEnabled)
        {
            _sequencer.AddAction(SequenceKind.Lobby, new ShowScreenGameAction<SettingsScreenArguments>(
                () => SettingsPopUpV3.Name, arguments, _sequencer.GetLayer(ActionCluster.Settings)));
        }
        else
        {
            screens.OpenScreen(SettingsPopUpV3.Name, arguments);
        }

        screens.CloseScreen(Name);
    }

    [Template("Screens/" + Name)]
    private static SceneObject Build()
    {
        var popUp = new HamburgerMenuPopup();
        popUp._inviteFriends = new(Text.Of("INVITE_FRIENDS"), popUp.OnInviteFriendsButtonDown, icon: "icons/mail") { Size = new(820, 156) };
        popUp._invitePartners = new(Text.Of("INVITE_PARTNERS"), popUp.OnPartnersButtonDown, icon: "icons/friends") { Size = new(820, 156) };
        popUp._invitePartners.Add(SettingsNotificationMarkView.Make(SettingsButton.InvitePartner).At(Side.TopRight, 8, 8));
        // Must follow the creation of the partners' button, which is wrapped here as a tutorial
        // target and shares the column with its tooltip.
        popUp._partners.Content = [TutorialObject.On(popUp._invitePartners, PartnersTarget), popUp._partnersTooltip];
        return MessageLayout.Build(
            popUp, Name, Text.Of("MENU"), popUp.OnCloseButtonDown,
            new ProfileCard(popUp.OnEditProfileButtonDown), popUp._inviteFriends, popUp._partners, popUp._accounts.Panel,
            new SmallButton(Text.Of("SETTINGS"), popUp.OnSettingsButtonDown, icon: "icons/gear") { Size = new(820, 156) });
    }
}
