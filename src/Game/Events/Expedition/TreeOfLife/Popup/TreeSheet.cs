/*
 * Lays out the tree's sheet and makes the scenarios that change it, but decides nothing about when
 * they run. The constructor builds the panel first, then the clearing, the bars and the buttons,
 * and last the scenarios, which capture these elements. Taps go out through the three callbacks.
 * Four of the scenarios are looks of the button made by Look, which set the texts and what is
 * visible in the lower part; the others are short shows with sound, sparks or movement.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Interface.Widgets.Effects;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

/// <summary>The sheet with the tree's clearing, and below it what the tree gets and gives. Whoever fills it plays its scenarios.</summary>
internal sealed class TreeSheet
{
    /// <summary>
    /// Height of the scenery at the top of the panel. The lower part, the stage's plate and the
    /// tree's place are all positioned from it, so a change moves them together.
    /// </summary>
    private const float Clearing = 830;

    private static readonly Mould Plaque = new(Tone.Yellow) { Radius = 46, Lip = 10, Rim = 6, Drop = 6, Blur = 8 };

    /// <summary>
    /// Invisible until the first look is played, so that the goods don't appear before it is known
    /// what the button does.
    /// </summary>
    private readonly Slot _lower = new("Tree's goods") { AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Offset = new(0, -Clearing), Alpha = 0 };
    /// <summary>
    /// Text and position come from Look. It takes the place of Refill, and only one of the two is
    /// visible after a look.
    /// </summary>
    private readonly Label _hint = new() { Anchor = Side.Top, Size = new(780, 150), Style = Lettering.Plain(48), Color = Palette.Umber };
    private readonly Label _grown = new(Text.Of("TREE_GROWN")) { Inset = new(40, 40, 0, 2), Style = Lettering.Edged(46), Active = false };

    private readonly Picture _can = new("icons/watering-can", "Watering") { Size = new(230), Alpha = 0 };
    private readonly ParticleElement _drops = Sparks.Burst("Drops", 40, 190, Palette.Blue);
    private readonly ParticleElement _sparks = Sparks.Burst("Sparks", 60, 620, Palette.Yellow);

    /// <param name="onProgress">A tap on the watering cans.</param>
    public TreeSheet(Text title, Action onClose, Action onProgress, Action onCollect)
    {
        // Must be set before the first call of Add, which puts each scenario on this panel.
        Panel = new(title, onClose) { Size = new(965, 1500), Name = "Tree sheet" };
        Panel.CloseButton!.Name = "Close tree";
        Panel.AddScenery("headers/tree-of-life", Clearing);
        // 95 - 830 = -735 from the panel's top, which is 95 above the lower edge of the clearing.
        Place = new("Tree's place") { Anchor = Side.Top, Offset = new(0, 95 - Clearing) };

        (WaterFill, WaterCount, var water) = Bar(Tone.Blue);
        (StoreFill, StoreCount, var store) = Bar(Tone.Yellow);
        var next = new Plate(Plaque, "Next stage") { Size = new(92), MinSize = new(92), Content = [NextStage] };
        // The whole row of can, bar and next stage is one button, so a tap on any part of it
        // reports progress.
        var progress = new Button("Tree progress", onProgress)
        {
            Size = new(870, 130), Anchor = Side.Top, Offset = new(0, -120), Tappable = true, PressedScale = 0.97f, Content = [new Row(18) { Content = [Cans.Element, water, next] }],
        };
        Store = new Row(18, "Tree's store") { Anchor = Side.Top, Offset = new(0, -250), Content = [Goods.Element, store] };
        Collect = new(Text.Of("TREE_COLLECT"), onCollect) { Name = "Tree button", Size = new(600, 190), Anchor = Side.Top, Offset = new(0, -500) };
        Refill = new("Tree's next gift") { Size = new(600, 74), Anchor = Side.Top, Offset = new(0, -345) };
        _lower.Content = [progress, Store, Refill, _hint, Collect];

        var level = new Plate(Plaque, "Stage of the tree")
        {
            Size = new(300, 88), Anchor = Side.Top, Offset = new(0, -Clearing), Content = [new Row(14) { Inset = new(20, 20, 0, 10), Content = [StageCaption, Stage] }],
        };
        (_drops.Offset, _sparks.Offset) = (new(0, 330), new(0, 260));
        _drops.Source.Gravity = new(0, -1500, 0);
        Place.Add(_sparks);
        Panel.Content = [Place, _lower, level];
        // Has the same offset as Place, so positions in both count from the same point: the drops
        // at 330 and the can at 470 are heights over the tree's foot, as are the sparks at 260 in
        // Place.
        Front = new("Tree's front") { Anchor = Side.Top, Offset = Place.Offset, Content = [_drops, _can] };
        Panel.Add(Front);

        Idle = Add(new() { _ => Place.PunchScale(new(0.05f), 0.5f, swings: 3) });
        LeaveSeed = Add(new() { Sound(SoundFxType.LotusAppear), _ => _sparks.Source.Play(), _ => Tween.Call(0.5f) });
        // The can is put back first, upright and at its starting point, because the run before
        // left it tilted by 38 degrees. Then it appears, tilts, lets the drops fall and goes.
        Water = Add(new()
        {
            _ => { (_can.Offset, _can.EulerAngles) = (new(260, 470), Vector3.Zero); },
            _ => _can.PopIn(0.25f),
            _ => _can.RotateTo(new Vector3(0, 0, 38), 0.25f),
            Sound(SoundFxType.NewQiroPassMissionProgress), _ => _drops.Source.Play(), _ => Tween.Call(0.6f), _ => _can.PopOut(0.2f),
        });
        Upgrade = Add(new() { Sound(SoundFxType.NewQiroPassMissionCompleted), _ => Tween.Call(0.3f), _ => _sparks.Source.Play() });
        LastUpgrade = Add(new() { Sound(SoundFxType.Win), _ => Tween.Call(0.3f), _ => _sparks.Source.Play(), _ => Tween.Call(0.4f), _ => _sparks.Source.Play() });
        // Lies inside the watering bar with the same inset as its count, so FullyGrown can swap
        // one for the other without moving anything.
        water.Add(_grown);
        // For the last stage: the count and the plate of the next stage give way to the words that
        // the tree is grown.
        FullyGrown = Add(new() { _ => { (WaterCount.ProgressTweener.Text!.Active, _grown.Active, next.Active) = (false, true, false); } });
        // Nothing to collect: the only look in which the button can't be pressed. It has no hint,
        // so the refill line stays visible and tells when there will be something.
        Empty = Look("TREE_COLLECT", canPress: false);
        Ready = Look("TREE_COLLECT");
        // The same button as in Ready, but the hint replaces the refill line. The step added below
        // makes the store bounce after the look is set.
        Full = Look("TREE_COLLECT", hint: "TREE_FULL");
        Full.Add(_ => Store.PunchScale(new(0.06f), 0.5f, swings: 3));
        // Before planting there is no store to show, so its alpha is 0 and the hint moves up from
        // -345 to -295 into the free room.
        Seed = Look("TREE_PLANT", hint: "TREE_SEED_HINT", isPlanted: false);
    }

    public Panel Panel { get; }

    /// <summary>Where the tree stands.</summary>
    public Slot Place { get; }

    /// <summary>Lies over the tree.</summary>
    public Slot Front { get; }

    public Label StageCaption { get; } = new(Text.Of("TREE_LEVEL")) { Style = Lettering.On(Tone.Yellow, 50) };

    public LocalizedText Stage { get; } = new(name: "Stage number") { Style = Lettering.On(Tone.Yellow, 60) };

    public LocalizedText NextStage { get; } = new(name: "Next stage number") { Inset = new(8, 8, 0, 10), Style = Lettering.On(Tone.Yellow, 52) };

    public RewardsHolderView Cans { get; } = TooltipTemplates.Currency(120);

    public RewardsHolderView Goods { get; } = TooltipTemplates.Currency(120);

    public GenericFloatProgressBar WaterFill { get; }

    public GenericTextProgressBar WaterCount { get; }

    public GenericFloatProgressBar StoreFill { get; }

    public GenericTextProgressBar StoreCount { get; }

    public Row Store { get; }

    /// <summary>For what comes next, and when.</summary>
    public Slot Refill { get; }

    public BigButton Collect { get; }

    public Scenario Idle { get; }

    public Scenario LeaveSeed { get; }

    public Scenario Water { get; }

    public Scenario Upgrade { get; }

    public Scenario LastUpgrade { get; }

    public Scenario FullyGrown { get; }

    // The looks of the button

    public Scenario Empty { get; }

    public Scenario Ready { get; }

    public Scenario Full { get; }

    public Scenario Seed { get; }

    private static PlaySoundCommand Sound(SoundFxType sound) => new() { SoundFxType = sound };

    /// <summary>
    /// Makes one visible bar with two drivers: Fill moves the bar's value through the accessor, and
    /// Count writes the text on it. They don't know of each other, so whoever shows progress has to
    /// set both. Both are put on the bar itself together with the text.
    /// </summary>
    private static (GenericFloatProgressBar Fill, GenericTextProgressBar Count, ProgressBar Shown) Bar(Tone tone)
    {
        var shown = new ProgressBar { Size = new(560, 76), MinSize = new(560, 76), Tone = tone };
        var text = new LocalizedText(name: "Count") { Inset = new(40, 40, 0, 2), Style = Lettering.Edged(46) };
        var fill = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => shown.Value, value => shown.Value = value) } };
        var count = new GenericTextProgressBar { ProgressTweener = new() { Text = text } };
        shown.Content = [text, fill, count];
        return (fill, count, shown);
    }

    /// <param name="hint">Stands where else the next gift is announced.</param>
    private Scenario Look(string text, string? hint = null, bool canPress = true, bool isPlanted = true) => Add(new()
    {
        _ =>
        {
            (Collect.Text, Collect.Interactable) = (Text.Of(text), canPress);
            (Store.Alpha, Refill.Alpha) = (isPlanted ? 1 : 0, hint == null ? 1 : 0);
            (_hint.Text, _hint.Offset) = (hint == null ? "" : Text.Of(hint), new(0, isPlanted ? -345 : -295));
        },
        { _ => _lower.FadeTo(1, 0.2f), false },
    });

    /// <summary>
    /// Puts the scenario on the panel and gives it back, so that the constructor can build, attach
    /// and assign it in one step.
    /// </summary>
    private Scenario Add(Scenario scenario)
    {
        Panel.Add(scenario);
        return scenario;
    }
}
