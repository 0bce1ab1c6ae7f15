using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress.Rewards;
using Oravine.Game.Events.Progress.Track;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>
/// A track from the bottom to the top of the display, with a figure that moves along it. The event's "uiKeys" choose the
/// texts "title", "finished" and "time-up".
/// </summary>
internal sealed class TrackPage
{
    public const string Folder = "Progress/";

    private const float GroundTravel = 500;

    private static readonly Text Gained = Text.Of("TRACK_POINTS_GAINED", "+{0}", 0);

    public required GenericProgressScrollItems Items { get; init; }

    /// <summary>The piece of scenery with the event's name, such as "headers/album".</summary>
    public required string Header { get; init; }

    public float HeaderHeight { get; init; } = 560;

    /// <summary>What lies far behind the track and moves slowly with it; none when the cells cover it.</summary>
    public Element? Ground { get; init; }

    /// <summary>Its pivot is where it stands.</summary>
    public required Element Figure { get; init; }

    public ScenarioBase? MilestoneReachedScenario { get; init; }

    public TrackMoves MoveScenarios { get; init; } = new();

    public GenericProgressLifeComponent? LifeComponent { get; init; }

    /// <summary>The seconds of a mission.</summary>
    public float MissionSeconds { get; init; } = 0.9f;

    public SceneObject Build(string name)
    {
        var list = new RecyclingListController<GenericProgressScrollItemData, GenericProgressScrollItem>(ListDirection.BottomToTop, spacing: 0);
        list.ScrollList.Inset = default;
        var (pool, inject) = (TrackPrizes.MakePool(), new RecyclingListInjectItems(list.ScrollList));

        var timeLeft = Pill.Timer();
        var timer = TimerViewWithEnd.On(timeLeft);
        var (gained, accumulation) = MakeGained(out var gaining);
        var (info, infoButton, infoParts) = MakeInfo();
        var bar = MakeBar(list, pool, infoButton, out var sheet, out var parts);
        var end = new TrackEnd();
        var view = new GenericProgressPopupView
        {
            Timer = timer,
            ViewController = new() { AccumulationComponent = accumulation, BarComponent = bar, InfoComponent = info, EndComponent = end.Component, LifeComponent = LifeComponent },
            ShowScenario = new Scenario { { page => Fade((Element)page, 0, 1, 0.2f), true } },
            HideScenario = new Scenario { { page => Fade((Element)page, 1, 0, 0.15f), true } },
        };
        end.ClaimAll.Clicked += view.OnClickOnClaimAllButton;
        end.Continue.Clicked += view.OnClickContinueButton;

        var title = new Headline(Text.Of("TRACK_TITLE"));
        title.Label.Add(new DynamicTextComponent("title"));
        var area = new PlayArea
        {
            Content =
            [
                new Slot("Track") { Inset = new(0, 0, HeaderHeight, 0), Content = [MakeGround(list.ScrollList), list.ScrollList, sheet] },
                new SceneryHeader(Header, HeaderHeight), title.At(Side.Top, 0, -76), timeLeft.At(Side.Top, 14, -250), infoButton,
                new CloseButton(view.OnClickXButton).At(Side.TopRight, -36, -68), gained, end,
            ],
        };
        return new Slot(name)
        {
            Inset = default,
            Content = [new Dim(), area, view, view.ShowScenario, view.HideScenario, new DynamicTextComponentController(), pool, inject, info, accumulation, gaining, .. parts, .. infoParts],
        };
    }

    public static Tween Fade(Element faded, float from, float to, float seconds)
    {
        faded.Alpha = from;
        return faded.FadeTo(to, seconds).Unscaled();
    }

    /// <summary>Lets a figure rock as it sets out.</summary>
    public static Scenario Sway(Element figure, float seconds, SoundFxType sound) => new()
    {
        _ =>
        {
            SoundManager.Instance?.PlaySoundFx(sound);
            Tweens.Kill(figure);
            figure.EulerAngles = Vector3.Zero;
            figure.TurnBy(new(0, 0, 7), seconds).Ease(Ease.InOutSine).Loops(4, LoopKind.Yoyo);
        },
    };

    private GenericProgressScrollBarComponent MakeBar(
        RecyclingListController<GenericProgressScrollItemData, GenericProgressScrollItem> list, GenericProgressRewardContainersPool pool, Element infoButton,
        out Element sheet, out Component[] parts)
    {
        Figure.Anchor = Side.BottomLeft;
        sheet = new Slot("Figures") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Content = [Figure] };
        var place = new TransformPositionAccessor { TransformPosition = Figure };
        var way = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = place }, MaxDurationSeconds = MissionSeconds, MaxDownDurationSeconds = MissionSeconds / 2 };
        var character = new GenericProgressScrollCharacterComponent(Items, list.ScrollList, way, place)
        {
            ScrollContent = sheet, MilestoneReachedScenario = MilestoneReachedScenario, MoveScenarios = MoveScenarios,
        };
        var cells = new GenericProgressScrollComponent(list, Items);
        var track = new GenericProgressScrollComponents(cells, character);
        var bar = new GenericProgressScrollBarComponent(track)
        {
            ContainersPool = pool, FirstAppearanceComponents = [list.ScrollList, infoButton],
            Parameters = new()
            {
                JumpTime = MissionSeconds, FtueJumpTime = 2.2f, DelayTooltipOpen = 0.6f, DelayTooltipClose = 1.8f, FtueTweenType = Ease.InOutSine, UpTweenType = Ease.InOutSine,
                DownTweenType = Ease.InOutSine,
            },
        };
        ScenarioBase?[] scenarios =
        [
            MilestoneReachedScenario, MoveScenarios.FallingDownScenario, MoveScenarios.LiftOffScenario, MoveScenarios.GoUpScenario, MoveScenarios.LandedScenario,
        ];
        parts = [place, way, character, cells, track, bar, .. scenarios.OfType<ScenarioBase>(), .. LifeComponent == null ? [] : (Component[])[LifeComponent]];
        return bar;
    }

    private Slot MakeGround(ScrollArea list)
    {
        var ground = new Slot("Ground") { Inset = default };
        if (Ground == null)
            return ground;
        Ground.Inset = new(0, 0, -GroundTravel, 0);
        var place = new TransformPositionAccessor { TransformPosition = Ground, StartPosition = Ground.Offset, EndPosition = Ground.Offset - new Vector2(0, GroundTravel) };
        var bar = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = place } };
        ground.Content = [Ground, place, bar, new GenericProgressScrollParallax(bar, list)];
        return ground;
    }

    private static (Element Label, GenericProgressAccumulationComponent Component) MakeGained(out Scenario gaining)
    {
        var label = new LocalizedText(Gained, "Gained") { Offset = new(0, 240), Size = new(700, 220), Style = Lettering.Edged(170), Active = false };
        gaining = new Scenario
        {
            _ =>
            {
                label.Active = true;
                SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusArrived);
            },
            { _ => new Sequence().Append(label.PopIn()).Interval(0.35f).Append(label.PopOut()).Callback(() => label.Active = false).Of(label), true },
        };
        return (label, new(label, gaining));
    }

    private static (GenericProgressInfoComponent Component, Element Button, ScenarioBase[] Scenarios) MakeInfo()
    {
        var hand = new Picture("icons/hand", "Hand") { Anchor = Side.Bottom, Offset = new(60, -110), Size = new(190), Active = false };
        var show = new Scenario
        {
            _ =>
            {
                hand.Active = true;
                hand.SlideTo(hand.Offset + new Vector2(0, 36), 0.45f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
            },
        };
        var stop = new Scenario { _ => hand.Active = false };
        var component = new GenericProgressInfoComponent(show, stop);
        var button = SmallButton.WithIcon("icons/about", component.OnInfoButtonClick, Tone.Blue);
        (button.Name, button.CatchesTaps) = ("Info", false);
        button.Add(hand);
        return (component, button.At(Side.TopLeft, 36, -68), [show, stop]);
    }
}

/// <summary>The board at the foot of a track that is over: why, and what is left to do.</summary>
internal sealed class TrackEnd : Plate
{
    public TrackEnd() : base(Moulds.Card, "End")
    {
        // As wide as the page, and on beyond its foot: no prize looks out beside it.
        (Dock, Offset, Size, Active, Tappable) = (Side.Bottom, new(0, -70), new(1125, 540), false, true);
        var (finished, timeUp) = (Words("finished", "TRACK_FINISHED"), Words("time-up", "TRACK_TIME_UP"));
        var collect = new Scenario { _ => Open(ClaimAll), { _ => this.PopIn(), true } };
        var goOn = new Scenario { _ => Open(Continue), { _ => this.PopIn(), true } };
        var (sayTimeUp, sayFinished) = (new Scenario { _ => timeUp.Active = true }, new Scenario { _ => finished.Active = true });
        Component = new(collect, goOn, sayTimeUp, sayFinished);
        Content = [finished, timeUp, ClaimAll.At(Side.Bottom, 0, 140), Continue.At(Side.Bottom, 0, 140), Component, collect, goOn, sayTimeUp, sayFinished];
    }

    public GenericProgressEndComponent Component { get; }

    public BigButton ClaimAll { get; } = new(Text.Of("TRACK_CLAIM_ALL")) { Name = "Claim all", Active = false };

    public BigButton Continue { get; } = new(Text.Of("TRACK_CONTINUE")) { Name = "Continue", Active = false };

    private static Slot Words(string uiKey, string key)
    {
        var words = new LocalizedText(Text.Of(key), uiKey) { Inset = default, Style = Lettering.Plain(58), Color = Palette.Plum };
        words.Add(new DynamicTextComponent(uiKey));
        return new(uiKey) { Anchor = Side.Top, Offset = new(0, -100), Size = new(860, 150), Active = false, Content = [words] };
    }

    private void Open(BigButton button) => (Active, button.Active) = (true, true);
}
