/*
 * Provides the switches shared by the settings of lobby and level, and reports when they open and
 * close. BuildSwitches creates a SettingRow for each setting, with delegates that read and change
 * it through the service. Activate refreshes the rows each time, so they show the present state
 * even if it changed elsewhere. A tap on a row calls its toggle, which hands the new state back to
 * the row.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Settings;

/// <summary>Settings in the lobby opened (true) or closed.</summary>
public sealed class SettingsPopUpStatusSignal : Signal<bool>;

/// <summary>Settings in a level opened (true) or closed.</summary>
public sealed class SettingsPopUpInLevelStatusSignal : Signal<bool>;

/// <summary>What the settings of lobby and level have in common: the switches, and who hears of them.</summary>
public abstract class SettingsPopUpBase : PopUp
{
    /// <summary>
    /// Filled by BuildSwitches; until then Activate has no rows to refresh.
    /// </summary>
    private readonly List<SettingRow> _rows = [];

    protected IGameSettingsService Settings { get; private set; } = null!;

    protected SettingsScreenArguments Arguments { get; private set; } = new(SettingsLocation.Lobby);

    [Inject]
    public void Inject(IGameSettingsService settings) => Settings = settings;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Must come before the refresh, because the notifications' row asks Arguments whether it
        // is in a level.
        Arguments = screenArguments as SettingsScreenArguments ?? new(SettingsLocation.Lobby);
        foreach (var row in _rows)
            row.Refresh();
        TellStatus(true);
        base.Activate(screenArguments);
        AppCycleAnalyticsService.Instance.SendSettingsImpressionEvent(Arguments.Location);
    }

    /// <summary>
    /// Left to the derived class because lobby and level each have a signal of their own.
    /// </summary>
    protected abstract void TellStatus(bool isOpen);

    /// <summary>Counts a tap that no service of its own counts.</summary>
    protected void Tell(string button) => AppCycleAnalyticsService.Instance.SendInsideSettingsButtonClickedStat(Arguments.Location, button);

    protected override void OnClosing() => TellStatus(false);

    /// <summary>The switches in one sheet, one below the other.</summary>
    protected Column BuildSwitches()
    {
        // The order of these calls is the order in the sheet. Sound, music and vibration return
        // their new state at once, so it goes straight to show.
        Add("SOUND", "icons/sound-on", "icons/sound-off", () => Settings.IsSoundOn, show => show(Settings.ToggleSound(Arguments)));
        Add("MUSIC", "icons/music-on", "icons/music-off", () => Settings.IsMusicOn, show => show(Settings.ToggleMusic(Arguments)));
        Add("VIBRATION", "icons/vibration-on", "icons/vibration-off", () => Settings.IsVibrationOn, show => show(Settings.ToggleVibration(Arguments)),
            isOffered: () => Settings.IsVibrationEnabled);
        // Passes show itself on, since the answer may come only after a visit to the device's
        // settings. In a level the row is hidden even if notifications are enabled.
        Add("NOTIFICATIONS", "icons/notifications-on", "icons/notifications-off", () => Settings.IsNotificationsOn,
            show => Settings.ToggleNotifications(Arguments, show),
            isOffered: () => Settings.IsNotificationsEnabled && !Arguments.IsInLevel);
        var rows = new Column(20, "Switches");
        _rows.ForEach(rows.Add);
        return rows;
    }

    /// <summary>
    /// A row without isOffered is always shown.
    /// </summary>
    private void Add(string text, string on, string off, Func<bool> read, Action<Action<bool>> toggle, Func<bool>? isOffered = null) =>
        _rows.Add(new(Text.Of(text), on, off, read, toggle, isOffered));
}

/// <summary>One thing that can be switched on and off. The whole row can be tapped.</summary>
internal sealed class SettingRow : Button
{
    private readonly MouldPicture _picture = new();
    private readonly (string On, string Off) _icons;
    private readonly Func<bool> _read;
    private readonly Func<bool>? _isOffered;
    private readonly Picture _icon;
    private readonly Switch _switch;

    public SettingRow(Text text, string on, string off, Func<bool> read, Action<Action<bool>> toggle, Func<bool>? isOffered) : base(text.Key!)
    {
        (Size, PressedScale, _icons, _read, _isOffered) = (new(820, 156), 0.97f, (on, off), read, isOffered);
        _icon = new(on) { Size = new(64) };
        // Not tappable itself, because the tap belongs to the whole row.
        _switch = new() { Dock = Side.Right, Offset = new(-36, 6), Tappable = false };
        Content =
        [
            new Plate(new(Tone.Violet) { Radius = 32, Lip = 8 }) { Dock = Side.Left, Offset = new(30, 6), Size = new(104), Content = [_icon] },
            new Label(text)
            {
                Dock = Side.Left, Offset = new(172, 6), Size = new(420, 90), Style = Lettering.OneLine(56) with { Align = TextAlign.Left }, Color = Palette.Plum,
            },
            _switch,
        ];
        // The row doesn't flip on its own but waits for the toggle to call Show. For sound, a tap
        // runs ToggleSound, and if that returns false, Show(false) turns the switch off and sets
        // the off icon.
        Clicked += () => toggle(Show);
    }

    /// <summary>
    /// Reads the state without toggling, so refreshing changes no setting.
    /// </summary>
    public void Refresh()
    {
        Active = _isOffered?.Invoke() ?? true;
        Show(_read());
    }

    protected override void Draw(Engine.Graphics.Painter painter) => _picture.Draw(painter, Moulds.Card, Rect);

    /// <summary>
    /// Sets switch and icon from the same value, so the two can't disagree.
    /// </summary>
    private void Show(bool isOn)
    {
        _switch.IsOn = isOn;
        _icon.Art = isOn ? _icons.On : _icons.Off;
    }
}
