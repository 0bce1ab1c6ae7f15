/*
 * Adds the events of the settings and the menu to the analytics service. Button clicks and
 * impressions start from CreateFrom, which puts in the location in words and the social data;
 * those of the settings add the timed level. Clicks inside the settings or the menu come with a
 * SettingsLocation or a ready text, and both ways meet in the overload with three strings, where
 * the menu name picks the event. The remaining events are sent with no parameters added here.
 */
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Home.Lobby.Settings;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics;

// The settings and the menu.
public partial interface IAppCycleAnalyticsService
{
    void SendSettingsButtonClickedStat(SettingsLocation location);

    void SendSettingsImpressionEvent(SettingsLocation location);

    void SendMenuButtonClickedStat(SettingsLocation location);

    void SendMenuImpressionEvent(SettingsLocation location);

    void SendInsideSettingsButtonClickedStat(SettingsLocation location, string button);

    /// <summary>A button to sign in or out was pressed.</summary>
    /// <param name="location">Where it stands, in the words of its panel.</param>
    void SendInsideSettingsLoginClicked(string location, string button);

    void SendInsideSettingsButtonClickedStat(string location, string button, string menuName);

    void SendSettingsPrivacyPolicyClickedStat();

    void SendSettingsTermsConsClickedStat();

    void SendSettingsPrivacyPreferencesClickedStat();

    void SendDeleteAccountClicked();
}

public sealed partial class AppCycleAnalyticsService
{
    /// <summary>
    /// Also works as a switch: a click with this menu name is sent as inside_menu_clicked, and with
    /// another name as inside_settings_button_clicked.
    /// </summary>
    private const string MenuName = "HamburgerMenuPopup";
    private const string SettingsName = "settings";

    /// <summary>
    /// Lazy, and its value is read only for a click that counts as in the lobby, so this service
    /// does not ask for the resolver before then.
    /// </summary>
    private Lazy<SettingsPopupNameResolver> _settingsPopupNameResolver = null!;

    [Inject]
    public void InjectSettings(Lazy<SettingsPopupNameResolver> settingsPopupNameResolver) => _settingsPopupNameResolver = settingsPopupNameResolver;

    public void SendSettingsButtonClickedStat(SettingsLocation location) =>
        With(CreateFrom("settings_button_clicked", location), ParameterGroup.TimedLevel).Send();

    public void SendSettingsImpressionEvent(SettingsLocation location) =>
        With(CreateFrom("settings_impression", location), ParameterGroup.TimedLevel).Send();

    public void SendMenuButtonClickedStat(SettingsLocation location) => CreateFrom("menu_button_clicked", location).Send();

    public void SendMenuImpressionEvent(SettingsLocation location) => CreateFrom("menu_impression", location).Send();

    /// <summary>
    /// From the lobby with the new menu on, this sends inside_menu_clicked with the source "Home";
    /// from a normal level it sends inside_settings_button_clicked with the source "In Level".
    /// </summary>
    public void SendInsideSettingsButtonClickedStat(SettingsLocation location, string button) =>
        SendInsideSettingsButtonClickedStat(ConvertLocationToString(location), button, NameOfMenu(location == SettingsLocation.Lobby));

    /// <summary>
    /// The location is free text here, so the lobby is recognised by the word "settings", in
    /// capitals or not. A panel named "welcome popup" does not match and gets the settings name
    /// even if the new menu is on.
    /// </summary>
    public void SendInsideSettingsLoginClicked(string location, string button) =>
        SendInsideSettingsButtonClickedStat(location, button, NameOfMenu(location.Equals(SettingsName, StringComparison.OrdinalIgnoreCase)));

    /// <summary>
    /// The menu name only chooses the event and is not sent itself. For "Notifications" the reason
    /// is the state that the click leads to: "OFF" while they are on.
    /// </summary>
    public void SendInsideSettingsButtonClickedStat(string location, string button, string menuName)
    {
        var click = CreateEvent(menuName == MenuName ? "inside_menu_clicked" : "inside_settings_button_clicked")
            .AddParam("source", location)
            .AddParam("clicked_button", button);

        // The click is reported before it switches.
        if (button == "Notifications")
            click.AddParam("reason", Player.IsNotificationsOn ? "OFF" : "ON");
        With(click, ParameterGroup.SocialData).Send();
    }

    public void SendSettingsPrivacyPolicyClickedStat() => CreateEvent("settings_privacy_policy_clicked").Send();

    public void SendSettingsTermsConsClickedStat() => CreateEvent("settings_terms_clicked").Send();

    public void SendSettingsPrivacyPreferencesClickedStat() => CreateEvent("settings_privacy_preferences_clicked").Send();

    public void SendDeleteAccountClicked() => CreateEvent("delete_account_clicked").Send();

    /// <summary>
    /// A location without a case of its own, such as Lobby, is reported as "Home".
    /// </summary>
    private static string ConvertLocationToString(SettingsLocation location) => location switch
    {
        SettingsLocation.NormalInGame => "In Level",
        SettingsLocation.DailyInGame => "In Daily Puzzle",
        SettingsLocation.HamburgerMenu => "Menu",
        _ => "Home",
    };

    private string NameOfMenu(bool isInLobby) => isInLobby && _settingsPopupNameResolver.Value.NewMenuEnabled ? MenuName : SettingsName;

    /// <summary>
    /// Returns the event unsent, so that a caller can add further groups before Send.
    /// </summary>
    private IAnalyticsEvent CreateFrom(string name, SettingsLocation location) =>
        With(CreateEvent(name).AddParam("source", ConvertLocationToString(location)), ParameterGroup.SocialData);
}
