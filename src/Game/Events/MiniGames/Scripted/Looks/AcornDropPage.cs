using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Events.MiniGames.Scripted.Views;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MiniGames.Scripted.Looks;

/// <summary>
/// What "Acorn Drop" is played on: a squirrel above a board with room for pegs, baskets below it, a bar of stages. Where
/// the pegs stand and how an acorn falls is the script's business, which finds each part by the name given here.
/// </summary>
internal static class AcornDropPage
{
    private const int Pegs = 56;
    private const int Acorns = 20;

    private const float BarY = -414;
    private const float BarEnd = 360;

    private static readonly Vector2 BoardSize = new(1040, 1600);
    private static readonly string[] PegArt = ["peg-blue", "peg-gold", "peg-green", "peg-violet", "toadstool"];
    private static readonly string[] BasketArt = ["bucket-blue", "bucket-green", "bucket-gold", "bucket-violet", "bucket-red"];
    private static readonly string[] Sounds = ["placed1", "coinArrived", "win"];

    [Template("Scripted/AcornDrop")]
    private static SceneObject Page()
    {
        var parts = new Parts();
        var board = Board(parts);
        var (bar, barView) = StageBar();
        var prize = RewardHolders.Single(130);
        var prizeSpot = new Plate(Moulds.OutlinedCard, "Prize spot") { Size = new(184), Content = [prize.Element] };
        var claim = new SmallButton(Text.Of("CLAIM"), tone: Tone.Green) { Name = "Claim prize", Size = new(190, 108), Offset = new(0, -142), Active = false };
        var prizeRow = new Slot("Prize") { Size = new(190), Anchor = Side.Top, Offset = new(BarEnd + 80, BarY), Content = [prizeSpot, claim] };
        var collectables = RewardHolders.Collectables(150);
        var acorns = new Pill("icons/acorn", "0", () => { }) { Name = "Acorns", Size = new(270, 80), Dock = Side.TopLeft, Offset = new(64, -32) };
        var clock = Pill.Timer();
        (clock.Dock, clock.Offset) = (Side.Top, new(0, -38));
        var timer = TimerViewWithEnd.On(clock);
        var close = new CloseButton { Dock = Side.TopRight, Offset = new(-34, -34) };
        var title = new Headline(Text.Of("ACORN_DROP_TITLE"), textSize: 76) { Anchor = Side.Top, Offset = new(0, -226), Size = new(620, 130) };
        var hint = new LocalizedText(Text.Of("ACORN_DROP_HINT"), "Hint") { Anchor = Side.Bottom, Offset = new(0, 60), Size = new(960, 80), Style = Lettering.Edged(48) };
        parts.Name("acorns", acorns.Label).Name("get", acorns).Name("more", acorns.Find("Plus")!).Name("timer", timer).Name("close", close).Name("bar", barView)
            .Name("prize", prize).Name("prizeRow", prizeRow).Name("claim", claim).Name("collect", collectables).Name("hint", hint);

        var (show, hide) = (new Scenario { page => ((Element)page).FadeTo(1, 0.2f) }, new Scenario { page => ((Element)page).FadeTo(0, 0.15f) });
        var view = new DynamicMiniGamePopupView { ShowScenario = show, HideScenario = hide };
        var script = new DynamicMiniGameBehaviour { Controller = "board", Bindings = parts.Bindings, Scenarios = parts.Scenarios, Inputs = [new("board", board)] };
        var play = new PlayArea
        {
            Content =
            [
                new Plate(new(Palette.Violet) { Radius = 30 }, "Frame") { Inset = new(-16) }, new Picture("acorn-drop/ground", "Ground") { Inset = default },
                board, title, bar, prizeRow, collectables.Element, hint, acorns, clock, close,
            ],
        };
        return new Slot("Acorn Drop") { Inset = default, Alpha = 0, Tappable = true, Content = [show, hide, new Valley(), new Dim(), play, view, script] };
    }

    [Template("Scripted/AcornDropIcon")]
    private static SceneObject Icon()
    {
        var tile = MiniGameIcon.Make("icons/acorn", parts => new DynamicMiniGameIconView
        {
            CurrencyText = parts.Stage, AccumulationText = parts.Accumulated, AccumulationItemClaimScenario = parts.Arrival,
            UnclaimedRewardsText = parts.Claims.Label,
            IndicatorOnScenario = MiniGameIconParts.Showing(parts.Finish), IndicatorOffScenario = MiniGameIconParts.Hiding(parts.Finish),
            ClaimIndicatorOnScenario = MiniGameIconParts.Showing(parts.Claims), ClaimIndicatorOffScenario = MiniGameIconParts.Hiding(parts.Claims),
        });
        tile.Name = "Acorn Drop icon";
        tile.Content = [new DynamicMiniGameBehaviour { Controller = "icon" }];
        return tile;
    }

    private static Slot Board(Parts parts)
    {
        // The squirrel reaches above the board: it is lit by a lesson, too, and a drag may begin on it.
        var lit = new Slot("Lit") { Inset = new(0, 0, -170, 0), Tappable = true };
        var board = new Slot("Board")
        {
            Size = BoardSize, Anchor = Side.Bottom, Pivot = Side.Bottom, Offset = new(0, 130), Tappable = true,
            Content = [lit, new TutorialObject("") { ExtraAnchorTransform = lit, WithExtraAnchor = true }],
        };
        parts.Name("board", board);
        foreach (var art in PegArt)
            parts.Name($"art.{art}", Pictures.Get($"acorn-drop/{art}", 100));

        for (var i = 0; i < Pegs; i++)
            Add($"peg.{i}", new Picture("acorn-drop/peg-blue", "Peg") { Size = new(64), KeepShape = true, Active = false });
        for (var i = 0; i < Acorns; i++)
            Add($"acorn.{i}", new Picture("icons/acorn", "Acorn") { Size = new(88), KeepShape = true, Active = false });
        foreach (var (index, art) in BasketArt.Index())
        {
            var value = new Label("0", "Value") { Size = new(150, 80), Offset = new(0, -18), Style = Lettering.Edged(64) };
            var basket = new Picture($"acorn-drop/{art}", "Basket") { Size = new(200, 156), Anchor = Side.Bottom, Offset = new((index - 2) * 208, 78) };
            var hop = new Scenario { _ => basket.ScaleTo(1.18f, 0.08f), _ => basket.ScaleTo(1, 0.18f) };
            basket.Content = [value, hop];
            Add($"basket.{index}", basket);
            parts.Name($"value.{index}", value);
            parts.Scenarios.Add(new($"hop.{index}", hop));
        }

        Add("squirrel", new Picture("acorn-drop/squirrel", "Squirrel") { Size = new(460, 414), Anchor = Side.Top, Pivot = new(0.5f, 0.38f), Offset = new(0, -60) });
        Add("sparks", new ParticleElement(Sparks(), "Sparks") { Glows = true });
        var source = new AudioSource();
        board.Add(source);
        parts.Name("sound", source);
        foreach (var sound in Sounds)
            parts.Name($"sound.{sound}", AudioClip.Get(sound));
        return board;

        void Add(string name, Element part)
        {
            board.Add(part);
            parts.Name(name, part);
        }
    }

    private static ParticleSystem Sparks() => new()
    {
        PlaysOnEnable = false, Life = (0.35f, 0.7f), StartSpeed = (200, 520), StartSize = (14, 34), Gravity = new(0, -900, 0), Shape = new CircleShape(20),
        StartColor = Palette.Yellow, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    /// <summary>A dot for each stage, with the goal of the present one; what is earned there stands at the bar's end.</summary>
    private static (Element Element, MilestoneBarView View) StageBar()
    {
        const float Length = 800;
        var fill = new ProgressBar { Size = new(Length, 60), Tone = Tone.Green };
        var (along, end) = (new Slot("Marks") { Size = new(Length, 0) }, new Slot("Last mark") { Offset = new(Length / 2 - 62, 0) });
        var total = new LocalizedText(name: "Points") { Size = new(150, 60), Offset = new(0, -8), Style = Lettering.Edged(44) };
        var sign = new Picture("acorn-drop/bucket-gold", "Points sign") { Size = new(150, 117), Offset = new(-Length / 2 - 30, 0), Content = [total] };
        var fillBar = new GenericFloatProgressBar
        {
            MaxDurationSeconds = 0.6f, ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => fill.Value, value => fill.Value = value) },
        };
        var textBar = new GenericTextProgressBar { MaxDurationSeconds = 0.6f, ProgressTweener = new() { Text = total }, TextCustomizer = new() { CustomizationOptionValue = "Value" } };
        var view = new MilestoneBarView
        {
            MilestoneViewPrefab = Mark, LastMilestoneViewPrefab = Mark, MilestoneViewParent = along, LastMilestoneHolder = end, FloatProgressBar = fillBar, TextProgressBar = textBar,
        };
        return (new Slot("Stage bar")
        {
            Size = new(Length, 120), Anchor = Side.Top, Offset = new(BarEnd - Length / 2, BarY),
            Content = [fill, along, end, sign, fillBar, textBar, view, new NextGoal(view, fill)]
        }, view);
    }

    private static MilestoneView Mark()
    {
        var target = new Label(name: "Target") { Inset = new(4, 4, 0, 2), Style = Lettering.Heavy(36) };
        var view = new MilestoneView { TargetText = target };
        _ = new Plate(Moulds.Pill, "Mark") { Size = new(36), Content = [target, view] };
        return view;
    }

    /// <summary>Shows the number of the goal that comes next, and lights the dots of those that are reached.</summary>
    private sealed class NextGoal(MilestoneBarView bar, ProgressBar fill) : Component, ILateUpdate
    {
        private static readonly Mould Reached = new(Tone.Green) { Radius = 100, Rim = 5 };

        private int _shown = -1;

        public void LateUpdate()
        {
            var next = (int)(fill.Value * bar.Milestones.Count + 0.001f);
            if (next == _shown || bar.Milestones.Count == 0)
                return;
            _shown = next;
            foreach (var (index, goal) in bar.Milestones.Index())
            {
                var mark = (Plate)goal.Owner;
                (mark.Mould, mark.Size, goal.TargetText!.Active) = (index < next ? Reached : Moulds.Pill, index == next ? new(96, 70) : new(36), index == next);
            }
        }
    }

    private sealed class Parts
    {
        public List<DynamicMiniGameViewBinding> Bindings { get; } = [];

        public List<DynamicMiniGameScenarioBinding> Scenarios { get; } = [];

        public Parts Name(string name, object part)
        {
            Bindings.Add(new(name, part));
            return this;
        }
    }
}
