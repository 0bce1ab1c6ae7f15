using Oravine.Game.LiveOps;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.WinStreak.Views;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>The win streak as it stands. The level win streak speaks for both while it has something to lose.</summary>
public abstract class WinStreakContentBase : FailScreenContent
{
    // The streak's card is a little larger than the place of a picture, and keeps away from the words below.
    protected const float CardScale = 0.86f;
    protected const float CardLift = 18;

    private readonly WinStreakKind _kind;
    private ILevelWinStreakService _levelStreak = null!;

    protected WinStreakContentBase(string name, WinStreakKind kind) : base(name) => _kind = kind;

    protected IWinStreakService Streak { get; private set; } = null!;

    [Inject]
    public void InjectStreaks(IWinStreakService streak, ILevelWinStreakService levelStreak) => (Streak, _levelStreak) = (streak, levelStreak);

    public sealed override bool ShouldDisplay() =>
        LiveOpsFeatureFlagConfigData.Instance.model.winStreakKind == _kind && Streak.IsActive() && IsAtStake() && !_levelStreak.HasRewardsToLoose();

    protected abstract bool IsAtStake();

    protected void ShowMessage() => Message.Text = Text.Of(Streak.IsAboutToGetReward() ? "LEAVING_COSTS_WIN_STREAK_REWARD" : "LEAVING_COSTS_WIN_STREAK");
}

/// <summary>The steps of the recurring streak, and the time that its period has left.</summary>
public abstract class DefaultWinStreakContentBase : WinStreakContentBase
{
    private readonly WinStreakProgressVisualizer _visualizer = new() { Scale = new(CardScale), Offset = new(0, CardLift) };
    private readonly WinStreakTimer _timer = new() { Anchor = Side.Top, Offset = new(74, CardLift) };

    protected DefaultWinStreakContentBase(string name) : base(name, WinStreakKind.Default) => Showcase.Content = [_visualizer, _timer];

    public override void Activate()
    {
        base.Activate();
        _timer.Activate();
        _visualizer.PrepareForDisplay(Streak.GetCurrentWinStreakCount());
        ShowMessage();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        _timer.Deactivate();
    }
}

/// <summary>A streak that has begun, and whose next reward is still some wins away.</summary>
public sealed class WinStreakFailScreenContent() : DefaultWinStreakContentBase("WinStreakFailScreenContent")
{
    protected override bool IsAtStake() => Streak.GetCurrentWinStreakCount() > 0 && !Streak.IsAboutToGetReward();
}

/// <summary>A streak whose next reward this very level would bring.</summary>
public sealed class WinStreakMissedOpportunityFailScreenContent() : DefaultWinStreakContentBase("WinStreakMissedOpportunityFailScreenContent")
{
    protected override bool IsAtStake() => Streak.IsAboutToGetReward();
}

/// <summary>The bar of a streak event of the calendar.</summary>
public sealed class CoreWinStreakFailScreenContent : WinStreakContentBase
{
    private readonly BasicWinStreakVisualizer _visualizer = new() { Scale = new(CardScale), Offset = new(0, CardLift), HasInfoButton = false };

    public CoreWinStreakFailScreenContent() : base("CoreWinStreakFailScreenContent", WinStreakKind.Calendric) => Showcase.Add(_visualizer);

    public override void Activate()
    {
        Show(AnimationOptions.coreWinStreakIntroAnimationName);
        _visualizer.PrepareForDisplay(Streak.GetCurrentWinStreakCount());
        ShowMessage();
    }

    protected override bool IsAtStake() => Streak.IsAboutToGetReward() || Streak.GetCurrentWinStreakCount() > 0;
}
