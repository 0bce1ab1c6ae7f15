using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.LevelEnd;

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
        // After a lesson that ended with the first shooter, it would lie over a board that is played.
        if (_puzzle.CurrentLevelState is { TotalShootersTapped: > 0 })
            return;

        var banner = Banner(data.Step, rewards.Count);
        var force = Options.Forces.Last(force => force.StreakStep <= Math.Max(1, data.Step));
        itemContainer.Add(banner);
        banner.PopIn();
        var show = new Sequence().Unscaled().Of(this)
            .InsertCallback(Options.ShowDuration, banner.Get<LevelWinStreakAnimatorListener>()!.OnStartTween)
            .InsertCallback(Options.ShowDuration + Options.Toys.MoveDuration / 2, () => banner.PopOut());
        foreach (var (index, reward) in rewards.Index())
        {
            var item = new Picture(GiftLook.IconOf(new(1, (int)reward.Kind, GiftType.NewPrebooster)), $"Prebooster{reward.Kind}")
            {
                Size = new(ItemSize), Offset = new((index - (rewards.Count - 1) / 2f) * ItemSize, BannerHeight - ItemSize), Shadow = 10, Alpha = 0,
            };
            var place = rewards.Take(index).Count(other => other == reward);
            itemContainer.Add(item);
            show.InsertCallback(0.15f + index * Options.ItemsApart, () => item.PopIn());
            show.InsertCallback(Options.ShowDuration + index * Options.ItemsApart, () => Fly(item, PlaceOf(reward.Kind, place), Options.For(reward.Kind), force));
        }

        show.InsertCallback(show.Duration + Options.Toys.MoveDuration * 2, Stop);
    }

    protected override void OnCreate() => Subscriptions.Of(this)
        .On<StartLevelWinStreakAnimationSignal>(InstantiatePreBoosters)
        .On<GameRestartSignal>(Stop)
        .On<LevelAttemptClosedSignal>(Stop);

    private static void Fly(Picture item, Rect? place, LevelStreakPreBoosterAnimationParams flight, StreakForceData force)
    {
        if (place is not { Center: var center })
        {
            item.PopOut();
            return;
        }

        var end = new Vector3(center, 0);
        var push = Vector3.Lerp(force.AddForceMin, force.AddForceMax, Dice.Apart.NextSingle());
        var bend = (item.Position + end) / 2 + push with { X = MathF.CopySign(push.X, end.X - item.Position.X) };
        new Sequence()
            .Append(item.MoveAlong([bend, end], flight.MoveDuration).Ease(Ease.InOutSine))
            .Join(item.ScaleTo(flight.NewScale, flight.ScaleDuration))
            .Callback(() => SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinArrived))
            .Append(item.ScaleTo(1.4f, 0.2f))
            .Join(item.FadeTo(0, 0.2f))
            .Unscaled().Of(item);
    }

    /// <summary>A ribbon with the step, over a tray that sets the helpers off from the board.</summary>
    private Slot Banner(int step, int helpers) => new("Banner")
    {
        Offset = new(0, BannerHeight),
        Content =
        [
            new Plate(Moulds.Bar) { Offset = new(0, 30 - ItemSize), Size = new(Math.Max(helpers * ItemSize + 70, 480), ItemSize + 120) },
            new Picture("icons/flame") { Offset = new(0, 130), Size = new(170) },
            new Headline(Text.Of("LEVEL_STREAK_ARRIVAL", "Win streak {0}/{1}", step, _config.MaxStreak), Tone.Orange, 68) { Size = new(660, 130) },
            new LevelWinStreakAnimatorListener(),
        ],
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
