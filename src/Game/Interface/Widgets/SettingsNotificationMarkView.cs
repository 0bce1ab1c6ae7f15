using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Interface.Widgets;

/// <summary>The dot or number on a button of the settings, or the sum of all on the button that leads there.</summary>
public sealed class SettingsNotificationMarkView(SettingsButton button, Label markText) : Component
{
    private ISettingsNotification? _notifications;

    public ScenarioBase? DisplayGeneralMark { get; init; }

    public ScenarioBase? DisplayNumberMark { get; init; }

    public ScenarioBase? HideMark { get; init; }

    /// <summary>A red mark for the corner of a button.</summary>
    public static Badge Make(SettingsButton button)
    {
        var badge = new Badge(default) { Alpha = 0 };
        var view = new SettingsNotificationMarkView(button, badge.Label)
        {
            DisplayGeneralMark = new Scenario { mark => ((Badge)mark).Text = "!", Appear },
            DisplayNumberMark = new Scenario { Appear },
            HideMark = new Scenario { mark => ((Element)mark).PopOut() },
        };
        badge.Content = [view, view.DisplayGeneralMark, view.DisplayNumberMark, view.HideMark];
        return badge;
    }

    protected override void OnCreate()
    {
        _notifications = QiroApplication.RootContext?.TryResolve<ISettingsNotification>();
        if (_notifications == null)
            return;
        _notifications.OnNotificationMarkChanged += OnChanged;
        if (button == SettingsButton.All)
            ShowSummary(_notifications);
        else
            Show(_notifications.GetNotificationByType(button, out var mark) ? mark : null);
    }

    protected override void OnDestroy()
    {
        if (_notifications != null)
            _notifications.OnNotificationMarkChanged -= OnChanged;
    }

    private void OnChanged(SettingsButton changed, NotificationMarkData? data)
    {
        if (button == SettingsButton.All)
            ShowSummary(_notifications!);
        else if (button == changed)
            Show(data);
    }

    private void ShowSummary(ISettingsNotification notifications)
    {
        var marks = notifications.GetAllNotification();
        var sum = marks.Where(mark => mark.Type == NotificationMarkType.Number).Sum(mark => mark.Value);
        Show(marks.Count == 0 ? null : new(button, sum == 0 ? NotificationMarkType.General : NotificationMarkType.Number, sum));
    }

    private static Tween Appear(SceneObject mark) => ((Element)mark).PopIn();

    private void Show(NotificationMarkData? mark)
    {
        if (mark?.Type == NotificationMarkType.Number)
            markText.Text = $"{mark.Value}";
        (mark == null ? HideMark : mark.Type == NotificationMarkType.Number ? DisplayNumberMark : DisplayGeneralMark).ExecuteSafe();
    }
}
