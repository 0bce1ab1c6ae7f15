using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Interface.Screens.Messages;

/// <param name="translationKey">The text to show; the key itself where there is none.</param>
public readonly record struct WarnMessage(string translationKey);

/// <summary>Asks for a floating warning.</summary>
public sealed class WarningSignal : Signal<WarnMessage>;

/// <summary>A short text that floats up near the top and is gone by itself. A new one takes the place of the last.</summary>
public sealed class WarningNotificationManager(Element notification, Label text) : Component
{
    public const string Template = "WarningNotification";

    // Just below the curtain, which covers it.
    private const int Order = 99;
    private const float MaxTextWidth = 840;
    private const float StartHeight = -470;
    private const float RiseBy = 120;
    private const float PopInTime = 0.25f;
    private const float RiseDuration = 1.3f;
    private const float FadeOutDuration = 0.3f;
    private const float LettersReadInASecond = 20;

    private readonly Lazy<TeamsFloatingTextConfig> _teamsTexts = new(() => SettingsFile.Load<TeamsFloatingTextConfig>("teams-messages"));

    private Sequence? _animation;

    public bool IsShown => notification.Active;

    [Template(Template)]
    public static SceneObject Build()
    {
        var text = new Label { Style = Lettering.Plain(50), MinSize = new(0, 64), Content = [new LayoutMaximum { MaxWidth = MaxTextWidth }] };
        var notification = new Row
        {
            Dock = Side.Top, Padding = new(56, 34), Active = false,
            Content = [new Plate(Moulds.Pill with { Radius = 60 }) { Inset = default, IgnoreLayout = true }, text],
        };
        return new Slot("Warnings") { Inset = default, Content = [notification, new WarningNotificationManager(notification, text)] };
    }

    public void NotifyWarnMessage(string key) => Show(Text.Of(key));

    /// <summary>Shows a text that is ready as it is.</summary>
    public void WarnMessageWithOutTranslation(string message) => Show(message);

    /// <summary>Shows what the teams have to say.</summary>
    public void WarnTeamsMessage(TeamsFloatingMessage message)
    {
        if (message.Id == TeamsFloatingTextId.None)
            return;
        if (_teamsTexts.Value.Find(message.Id) is { } entry)
            Show(entry.With(message.Arguments));
        else
            CoreLogger.LogError($"Missing Teams floating text configuration for {message.Id}.");
    }

    /// <summary>The same text, to be shown elsewhere; empty where there is none.</summary>
    public string ResolveTeamsMessage(TeamsFloatingMessage message) =>
        _teamsTexts.Value.Find(message.Id)?.With(message.Arguments).ToString() ?? "";

    public void Show(Text message)
    {
        _animation?.Kill();
        text.Text = message;
        (notification.Active, notification.Scale, notification.Alpha, notification.Offset) = (true, default, 1, new(0, StartHeight));
        _animation = new Sequence().Unscaled().LinkTo(this)
            .Append(notification.ScaleTo(1, PopInTime).Ease(Ease.OutBack))
            .Append(notification.SlideTo(new(0, StartHeight + RiseBy), RiseDuration).Ease(Ease.OutCubic))
            .Interval(MathF.Max(0, message.ToString().Length / LettersReadInASecond - RiseDuration))
            .Append(notification.FadeTo(0, FadeOutDuration))
            .Callback(() => notification.Active = false);
    }

    protected override void OnCreate()
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Curtain, Order);
        SignalBus.Get<WarningSignal>().Subscribe(OnWarning);
    }

    protected override void OnDestroy() => SignalBus.Get<WarningSignal>().Unsubscribe(OnWarning);

    private void OnWarning(WarnMessage message) => NotifyWarnMessage(message.translationKey);
}
