using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>How the streak's helpers fly into a level; all in seconds.</summary>
/// <param name="ShowDuration">How long they stand beside the flame first.</param>
/// <param name="NewScale">Their size on arrival.</param>
/// <param name="CurveXPosition">How far their arcs swing to the side.</param>
public sealed record LevelWinStreakRewardAnimationOptions(
    float ShowDuration = 0.85f, float MoveDuration = 0.55f, float ItemsApart = 0.09f, float NewScale = 0.7f, float CurveXPosition = 150);

/// <summary>
/// Shows the streak's helpers at the start of a level: they gather under a flame and fly to their places. They are in play
/// already, so the level doesn't wait for it.
/// </summary>
public sealed class LevelWinStreakRewardAnimationController(Element itemContainer) : Component
{
    private const float ItemSize = 170;
    private const float BannerHeight = 420;

    private static readonly LevelWinStreakRewardAnimationOptions Options = new();

    private IVedevIvuveWinStreakController _streak = null!;
    private ILevelWinStreakConfigData _config = null!;
    private IVedevIvuveController _puzzle = null!;
    private TutorialTargets _targets = null!;

    /// <summary>A layer for the play screen that takes no taps.</summary>
    public static Element Build()
    {
        var layer = new Slot("Streak helpers") { Inset = default, CatchesTaps = false };
        layer.Add(new LevelWinStreakRewardAnimationController(layer));
        return layer;
    }

    [Inject]
    public void Inject(IVedevIvuveWinStreakController streak, ILevelWinStreakConfigData config, IVedevIvuveController puzzle, TutorialTargets targets) =>
        (_streak, _config, _puzzle, _targets) = (streak, config, puzzle, targets);

    public void InstantiatePreBoosters()
    {
        SignalBus.Get<LevelWinStreakAnimationCompleteSignal>().Invoke();
        Stop();
        if (_streak.StreakRewardAnimationData is not { RewardsData: [_, ..] rewards } data)
            return;

        var banner = Banner(data.Step);
        itemContainer.Add(banner);
        banner.PopIn();
        var show = new Sequence().Unscaled().Of(this)
            .InsertCallback(Options.ShowDuration, SignalBus.Get<LevelWinStreakStartTweenSignal>().Invoke)
            .InsertCallback(Options.ShowDuration + Options.MoveDuration / 2, () => banner.PopOut());
        foreach (var (index, reward) in rewards.Index())
        {
            var item = new Picture(GiftLook.IconOf(new(1, (int)reward.Kind, GiftType.NewPrebooster)), $"Prebooster{reward.Kind}")
            {
                Size = new(ItemSize), Offset = new((index - (rewards.Count - 1) / 2f) * ItemSize, BannerHeight - ItemSize), Shadow = 10, Alpha = 0,
            };
            var place = rewards.Take(index).Count(other => other == reward);
            itemContainer.Add(item);
            show.InsertCallback(0.15f + index * Options.ItemsApart, () => item.PopIn());
            show.InsertCallback(Options.ShowDuration + index * Options.ItemsApart, () => Fly(item, PlaceOf(reward.Kind, place)));
        }

        show.InsertCallback(show.Duration + Options.MoveDuration * 2, Stop);
    }

    protected override void OnCreate() => Subscriptions.Of(this)
        .On<StartLevelWinStreakAnimationSignal>(InstantiatePreBoosters)
        .On<GameRestartSignal>(Stop)
        .On<LevelAttemptClosedSignal>(Stop);

    private static void Fly(Picture item, Rect? place)
    {
        if (place is not { Center: var center })
        {
            item.PopOut();
            return;
        }

        var end = new Vector3(center, 0);
        var bend = (item.Position + end) / 2 + new Vector3(MathF.CopySign(Options.CurveXPosition, end.X - item.Position.X), 160, 0);
        new Sequence()
            .Append(item.MoveAlong([bend, end], Options.MoveDuration).Ease(Ease.InOutSine))
            .Join(item.ScaleTo(Options.NewScale, Options.MoveDuration))
            .Callback(() => SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived))
            .Append(item.ScaleTo(1.4f, 0.2f))
            .Join(item.FadeTo(0, 0.2f))
            .Unscaled().Of(item);
    }

    private Headline Banner(int step) => new(Text.Of("LEVEL_STREAK_ARRIVAL", "Win streak {0}/{1}", step, _config.MaxStreak), Tone.Orange, 68)
    {
        Offset = new(0, BannerHeight), Size = new(660, 130), Content = [new Picture("icons/flame") { Anchor = Side.Top, Offset = new(0, 64), Size = new(170) }],
    };

    /// <summary>Where one of the streak's helpers of this kind stands; none when that is out of sight.</summary>
    private Rect? PlaceOf(PreBoosterKind kind, int index)
    {
        if (kind == PreBoosterKind.ExtraSkateboard)
            return _targets.Find("Trays");
        if (_puzzle.CurrentLevelState is not { } state)
            return null;
        var toy = state.MachineQueue.SelectMany(column => column).Select(state.World.GetEntity).OfType<Entity>().Where(IsFromStreak).ElementAtOrDefault(index);
        return toy == null ? null : _targets.FindToy(toy.Id);

        bool IsFromStreak(Entity item) => kind == PreBoosterKind.Joker
            ? item.TryGetComponent<JokerComponent>(out var joker) && joker.Source == PreBoosterSource.LevelWinStreak
            : item.TryGetComponent<FireworkComponent>(out var firework) && firework.Source == PreBoosterSource.LevelWinStreak;
    }

    private void Stop()
    {
        Tweens.Kill(this);
        itemContainer.DestroyChildren();
    }
}

/// <summary>Asks for the streak's helpers to be shown, when the level's start has come to them.</summary>
public sealed class WinStreakRewardGameAction(int priority) : GameAction(priority)
{
    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;

        // The animation answers at once; a play screen without one must not hold the level up.
        SignalBus.Get<StartLevelWinStreakAnimationSignal>().Invoke();
        Complete();
    }
}
