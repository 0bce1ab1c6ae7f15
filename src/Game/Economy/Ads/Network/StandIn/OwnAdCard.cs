/*
 * Runs a timed card from its appearance to its fade. Show stores the duration and the callback and
 * returns a task; Update adds up the time and, at the end, closes the card and calls back. The
 * callback field also marks whether time is running: it is null before Show and after Close. The
 * task ends with the fade, or earlier if the card is destroyed.
 */
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Ads.Network.StandIn;

/// <summary>
/// Covers the whole game for a few seconds, in which a plant grows. Nothing behind can be tapped. A player who closes it before
/// the time is up has not earned what it was watched for.
/// </summary>
public sealed class OwnAdCard(Panel panel, Picture plant, ProgressBar time) : Component, IUpdate
{
    public const string Rewarded = "Ads/Rewarded";
    public const string Interstitial = "Ads/Interstitial";

    private const int Order = 200;
    private const int Stages = 4;
    private const float SceneryHeight = 560;

    private readonly TaskCompletionSource _closed = new();
    private Action? _onWatched;
    private double _seconds;
    private double _passed;
    private int _stage;

    /// <summary>Ends when the card is out of sight.</summary>
    public Task Show(float seconds, Action onWatched)
    {
        (_seconds, _onWatched) = (seconds, onWatched);
        ShowProgress();
        panel.PopIn();
        return _closed.Task;
    }

    public void Update()
    {
        if (_onWatched == null)
            return;
        // A frame that hung must not count as watched.
        _passed += Math.Min(Stage.Clock.UnscaledDelta, 0.1);
        ShowProgress();
        if (_passed < _seconds)
            return;

        // Taken out first because Close clears the field. That also keeps a later frame from
        // calling back a second time.
        var onWatched = _onWatched;
        Close();
        onWatched();
    }

    public void Close()
    {
        // Stops Update from counting, so a card closed early never calls back.
        _onWatched = null;
        panel.CatchesTaps = false;
        panel.PopOut();
        ((Element)Owner).FadeTo(0, 0.25f).Unscaled().OnComplete(() => _closed.TrySetResult());
    }

    protected override void OnCreate()
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.WeakConnection, Order);
    }

    /// <summary>
    /// A destroyed card may not finish its fade, and whoever awaits Show would then wait forever.
    /// If the fade did finish, this second attempt does nothing.
    /// </summary>
    protected override void OnDestroy() => _closed.TrySetResult();

    private void ShowProgress()
    {
        time.Value = (float)(_passed / _seconds);
        // Seconds left, rounded up and never below 1: of 5 seconds, 3.2 passed leave 1.8 and show
        // 2.
        time.Text = $"{Math.Max(1, (int)Math.Ceiling(_seconds - _passed))}";
        // Four equal parts: of 10 seconds, stage 2 begins at 2.5 and stage 4 at 7.5. At the full
        // time the sum gives 5, which the minimum holds at 4.
        var stage = Math.Min(Stages, 1 + (int)(_passed / _seconds * Stages));
        // The field starts at 0, so the first call sets the picture; after that the growth
        // animation restarts only when the stage changes.
        if (stage == _stage)
            return;
        _stage = stage;
        plant.Art = $"icons/plant-{stage}";
        plant.Scale = new(0.8f);
        plant.ScaleTo(1, 0.5f).Ease(Ease.OutBack).Unscaled();
    }

    [Template(Rewarded)]
    private static SceneObject BuildRewarded() => Build(Text.Of("AD_THANKS"), Text.Of("AD_REWARD_HINT"));

    [Template(Interstitial)]
    private static SceneObject BuildInterstitial() => Build(Text.Of("AD_BREAK"), Text.Of("AD_BREAK_HINT"));

    private static SceneObject Build(Text title, Text hint)
    {
        // The panel needs its close handler before the card exists, and the card needs the panel.
        // The handler captures the variable, so it finds the card assigned below.
        OwnAdCard card = null!;
        var plant = new Picture { Size = new(400), Dock = Side.Bottom, Offset = new(0, 4) };
        var quote = new Label { Size = new(780, 220), Style = Lettering.Plain(54), Color = Palette.Plum };
        quote.Add(new InspirationalQuoteController(quote));
        var time = new ProgressBar();
        var panel = new Panel(title, () => card.Close())
        {
            Size = new(960, 1150),
            Content =
            [
                new Column(36)
                {
                    Inset = new(0, 0, SceneryHeight + 20, 60),
                    Content = [quote, time, new Label(hint) { Size = new(800, 60), Style = Lettering.Plain(42), Color = Palette.Violet }],
                },
            ],
        };
        panel.AddScenery("headers/valley", SceneryHeight).Add(plant);
        card = new(panel, plant, time);
        return new Slot("Advert")
        {
            Inset = default,
            Content = [new Valley { Tappable = true }, panel, card],
        };
    }
}
