using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Bingo.Views;

namespace Oravine.Game.Events.MergeGames.Bingo.Looks;

/// <summary>The bingo cards, and what is won on them.</summary>
internal static class BingoCardLook
{
    public const float Size = 760;

    private const float Gap = 8;
    private const int MostRewards = 6;

    private static readonly Color Open = Color.Hex("#FFF8E6");
    private static readonly Color Wanted = Color.Hex("#D9F7B8");
    private static readonly Color Filled = Color.Hex("#BFE8FF");
    private static readonly Color Full = Color.Hex("#FFDF7A");

    public static BingoMergeBoardView Create(int rows)
    {
        var cell = (Size - Gap * (rows - 1)) / rows;
        List<BingoMergeCellView> cells = [.. Enumerable.Range(0, rows * rows).Select(_ => CreateCell(cell))];
        return new Grid(new(cell), new(Gap), "Card") { Columns = rows, Size = new(Size), Content = [.. cells.Select(view => view.Owner)] }.With(new BingoMergeBoardView(cells));
    }

    /// <summary>For one reward, two rewards and so on: they pop up side by side, rise and fade.</summary>
    public static BingoRewardAnimationsView Rewards() => new()
    {
        Variants = [.. Enumerable.Range(1, MostRewards).Select<int, Func<BingoRewardAnimation>>(count => () => CreateRewards(count))],
    };

    private static BingoMergeCellView CreateCell(float size)
    {
        var ground = new Plate(Ground(Open, size), "Ground") { Inset = default };
        var picture = new Picture(name: "Item") { Inset = new(size * 0.1f, size * 0.1f, size * 0.08f, size * 0.13f), KeepShape = true, IsCropped = true };
        var tick = new Picture("icons/tick", "Tick") { Size = new(size * 0.42f), Anchor = Side.BottomRight, Offset = new(-size * 0.16f, size * 0.16f), Active = false };
        var sign = Badge.WithIcon("icons/plus", Palette.Green);
        (sign.Anchor, sign.Offset, sign.Scale) = (Side.BottomRight, new(-size * 0.1f, size * 0.1f), new(Math.Clamp(size / 150, 1, 1.45f)));
        var select = new Button("Card item") { Inset = default, PressedScale = 1 };
        var submit = new Button("Submit") { Inset = default, PressedScale = 1, Active = false, Content = [sign] };
        var look = new Slot("Look") { Inset = default, Content = [ground, picture, tick] };
        var cell = new Slot("Cell") { Size = new(size), Content = [look, select, submit] };

        Scenario Show(Color color, bool isReady, bool isFilled) => cell.Plays(_ =>
        {
            Tweens.Kill(look);
            (ground.Mould, submit.Active, tick.Active, look.Scale) = (Ground(color, size), isReady, isFilled, Vector3.One);
        });
        Scenario Turn(Color color, bool isReady, bool isFilled, SoundFxType? sound = null)
        {
            var scenario = Show(color, isReady, isFilled);
            if (sound is { } heard)
                scenario.Add(new PlaySoundCommand { SoundFxType = heard });
            scenario.Add(_ => look.Jump(0.15f, 0.3f));
            return scenario;
        }

        return cell.With(new BingoMergeCellView
        {
            IdleScenario = Show(Open, isReady: false, isFilled: false), ReadyScenario = Show(Wanted, isReady: true, isFilled: false),
            SubmittedScenario = Show(Filled, isReady: false, isFilled: true), PatternScenario = Show(Full, isReady: false, isFilled: true),
            IdleToReadyScenario = Turn(Wanted, isReady: true, isFilled: false), ReadyToSubmittedScenario = Turn(Filled, isReady: false, isFilled: true),
            IdleToPatternScenario = Turn(Full, isReady: false, isFilled: true, SoundFxType.LotusArrived), SubmittedToPatternScenario = Turn(Full, isReady: false, isFilled: true),
            PatternRunScenario = Turn(Full, isReady: false, isFilled: true), OnSubmitClickScenario = cell.Plays(_ => submit.Active = false),
            CollectPrizeEffectScenario = cell.With(new Scenario { new PlaySoundCommand { SoundFxType = SoundFxType.CoinArrived } }),
            ItemImage = picture, SelectButton = select, SubmitButton = submit, SubmitOpacity = submit,
        });
    }

    private static Mould Ground(Color color, float size) => new(Color.Lerp(color, Color.White, 0.3f), color)
    {
        Radius = size * 0.16f, Lip = size * 0.05f, LipColor = Color.Lerp(color, Palette.Plum, 0.3f),
    };

    private static BingoRewardAnimation CreateRewards(int count)
    {
        List<RewardsHolderView> slots = [.. Enumerable.Range(0, count).Select(_ => RewardHolders.Single(112))];
        var row = new Row(4, "Won") { Content = [.. slots.Select(slot => slot.Element)] };
        var above = new Canvas { OverrideSorting = true, Layer = SortingLayers.Popups, Order = 1000, CatchesTaps = false };
        var root = new Slot("Cell rewards") { Size = new(120), Active = false, CatchesTaps = false, Content = [row, above] };
        var scenario = root.Plays(_ => row.PopIn());
        scenario.Add(_ => row.SlideTo(new(0, 90), 0.7f).Ease(Ease.OutCubic));
        scenario.Add(_ => row.FadeTo(0, 0.2f));
        return new(root, scenario, slots);
    }
}
