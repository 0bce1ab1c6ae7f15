/*
 * Shows the player's id on a button that copies it when tapped. It starts hidden, and Activate
 * must supply the sources for the reports before it can appear. The id is looked up again at each
 * use and not stored here.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Shows the player's id, which support asks for. A tap copies it.</summary>
public sealed class PlayerIdDisplayer : Button
{
    public const string SettingsPanel = "settings_panel";
    public const string LoadingPanel = "loading_panel";

    /// <summary>
    /// Limits the reports, not the copying: on the loading panel the tenth copy is still reported,
    /// the eleventh only copied.
    /// </summary>
    private const int MaxLoadingPanelEventCount = 10;

    private readonly Label _text = new() { Inset = default, Style = Lettering.OneLine(34), Color = Palette.Lilac };
    private string _sourcePanel = "";
    private string _analyticSource = "";
    /// <summary>
    /// Grows with each report and isn't reset by Activate, so the limit holds for the life of this
    /// button.
    /// </summary>
    private int _analyticEventCount;

    public PlayerIdDisplayer() : base("Player id")
    {
        (Size, Active) = (new(860, 60), false);
        Add(_text);
        Clicked += Copy;
    }

    /// <summary>For the start, where it stands on scenery.</summary>
    public static PlayerIdDisplayer OnScenery()
    {
        var id = new PlayerIdDisplayer();
        (id._text.Style, id._text.Color) = (Lettering.Edged(36), Engine.Graphics.Color.White);
        return id;
    }

    /// <summary>
    /// Falls back to QiroId only when UserId is null, not when it is empty. The result is null
    /// without a user service or when both ids are null.
    /// </summary>
    private static string? UserId => ServiceLocator.Get<IUserInfo>() is { } user ? user.UserId ?? user.QiroId : null;

    public void Activate(string metricSource, string analyticSource, bool includeTitle = true)
    {
        (_sourcePanel, _analyticSource) = (metricSource, analyticSource);
        // Without an id there is nothing to copy, so the button stays hidden.
        Active = !string.IsNullOrEmpty(UserId);
        _text.Text = Text.Plain(includeTitle ? LocalizationUtil.Fill("PLAYER_ID_VALUE", ("VALUE", UserId ?? "")) : UserId ?? "");
    }

    private void Copy()
    {
        // Takes the id itself and not the label's text, so the title in front of it is never
        // copied.
        Clipboard.Text = UserId ?? "";
        SignalBus.Get<WarningSignal>().Invoke(new("PLAYER_ID_COPIED"));
        this.PunchScale(new(0.05f), 0.3f, 4).Unscaled();
        if (_sourcePanel != LoadingPanel || _analyticEventCount < MaxLoadingPanelEventCount)
            ReportCopy();
    }

    private void ReportCopy()
    {
        _analyticEventCount++;
        // A source other than these two gives an empty menu name here, while the metric below
        // still gets the source as it was passed.
        var menuName = _sourcePanel switch { SettingsPanel => "settings", LoadingPanel => "loading", _ => "" };
        AppCycleAnalyticsService.Instance.SendInsideSettingsButtonClickedStat(_analyticSource, "Copy ID", menuName);
        QiroApplication.RootContainer.Resolve<IMetricsReporter>().Send("client_player_id_copied", [new("source", _sourcePanel)]);
    }
}
