using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.SeasonPass.Views.Bars;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The strip between scenery and path: the mission under way, and the names of the two sides.</summary>
internal sealed class PassTopBar
{
    /// <summary>From the upper edge of the display.</summary>
    public const float End = 906;

    private static readonly Mould Ground = Moulds.Bar with { Radius = 0, Outline = 0, Drop = 10, Blur = 12, DropColor = Palette.Night.WithAlpha(0.5f) };
    private static readonly Mould NextPlate = new(Tone.Blue) { Radius = 32, Lip = 11, Light = 4, Rim = 6, Drop = 4 };
    private static readonly Mould CoinPlate = new(Tone.Yellow) { Radius = 32, Lip = 11, Light = 4, Rim = 6, Drop = 4 };

    public PassTopBar()
    {
        var (count, done) = (new LocalizedText(name: "Count") { Inset = new(60, 60, 0, 2), Style = Lettering.Edged(46) },
            new LocalizedText(Text.Of("PASS_ALL_DONE"), "All done") { Inset = new(60, 60, 0, 2), Style = Lettering.Edged(46), Active = false });
        var bar = new ProgressBar { Tone = Tone.Green, Size = new(850, 72), Label = { Active = false } };
        var star = new Picture("icons/star") { Size = new(112), Shadow = 5 };
        var next = new Plate(NextPlate, "Next mission") { Size = new(110) };
        var (number, coins) = (PlateText(Tone.Blue, 52), PlateText(Tone.Yellow, 40));
        next.Content = [number, coins];
        var (toNumber, toCoins) = (new Scenario { _ => Dress(isBonus: false) }, new Scenario { _ => Dress(isBonus: true) });
        var complete = new Scenario { _ => Sound(SoundFxType.NewQiroPassMissionCompleted), _ => next.Jump(0.3f, 0.35f) };
        var last = new Scenario { _ => star.Jump(0.35f, 0.5f) };
        var moving = new Scenario { _ => Sound(SoundFxType.NewQiroPassMissionProgress) };
        var (firstCoin, secondCoin) = (new FlyingCoin(next), new FlyingCoin(next));
        var reward = new QiroPassMissionRewardController(toNumber, toCoins, number, coins);
        var fill = new QiroPassProgressBar(new() { Accessor = new GenericFloatAccessor(() => bar.Value, value => bar.Value = value) }) { StartSoundScenario = moving };
        var text = new QiroPassTextProgressBar(new() { Text = count });
        var both = new ProgressBarComponents { BarComponents = [fill, text], OverrideChildTime = true };
        Controller = new(both, fill, text, reward)
        {
            MissionCompleteScenario = complete, LastMissionFinishedScenario = last, FirstA2BScenario = firstCoin.Scenario, SecondA2BScenario = secondCoin.Scenario,
            ProgressText = count, FinishedText = done,
        };
        bar.Content = [count, done];
        var all = new Slot("Bar and ends")
        {
            AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Offset = new(-3, -12), Size = new(-98, 120),
            Content = [new TutorialObject(QiroPassLessons.MissionBar)],
        };
        Element = new Plate(Ground, "Mission bar")
        {
            AnchorMin = Side.TopLeft, AnchorMax = Side.TopRight, Pivot = Side.Top, Offset = new(0, -PassHeader.Height), Size = new(0, End - PassHeader.Height),
            Content =
            [
                all, bar.At(Side.Top, 0, -36), star.At(Side.TopLeft, 54, -16), next.At(Side.TopRight, -60, -18), Caption("PASS_FREE", Tone.Blue.Light, null).At(Side.Bottom, -302, 18),
                Caption("PASS_GOLDEN", Tone.Yellow.Light, "icons/ticket").At(Side.Bottom, 302, 18), firstCoin, secondCoin,
                toNumber, toCoins, complete, last, moving, reward, fill, text, both, Controller,
            ],
        };

        void Dress(bool isBonus)
        {
            next.Mould = isBonus ? CoinPlate : NextPlate;
            (number.Active, coins.Active) = (!isBonus, isBonus);
        }
    }

    public Element Element { get; }

    public QiroPassProgressBarController Controller { get; }

    private static void Sound(SoundFxType sound) => SoundManager.Instance?.PlaySoundFx(sound);

    private static Label PlateText(Tone tone, float size) => new(name: "Text") { Inset = new(6, 6, 0, 11), Style = Lettering.On(tone, size) };

    private static Row Caption(string key, Color color, string? icon)
    {
        var row = new Row(16, "Side") { Content = [Line()] };
        if (icon != null)
            row.Add(new Picture(icon) { Size = new(64), EulerAngles = new(0, 0, 8) });
        row.Add(new Label(Text.Of(key)) { Style = Lettering.Edged(48), Color = color });
        row.Add(Line());
        return row;

        Picture Line() => new(null, "Line") { Size = new(icon == null ? 96 : 44, 5), Color = color.WithAlpha(0.5f) };
    }

    /// <summary>A coin on its way from the bar's end into the vault.</summary>
    private sealed class FlyingCoin : Picture
    {
        private const float Seconds = 0.55f;

        public FlyingCoin(Element from) : base("icons/coin", "Flying coin")
        {
            (Size, Active) = (new(96), false);
            Scenario = new() { _ => Fly(from) };
            Add(Scenario);
        }

        public Scenario Scenario { get; }

        private Tween Fly(Element from)
        {
            (Active, WorldPosition) = (true, from.WorldPosition);
            var start = WorldPosition;
            return this.MoveAlong([start + new Vector3(-260, -240, 0), new(start.X - 700, start.Y - 1250, 0)], Seconds).Ease(Ease.InQuad).OnComplete(() => Active = false);
        }
    }
}
