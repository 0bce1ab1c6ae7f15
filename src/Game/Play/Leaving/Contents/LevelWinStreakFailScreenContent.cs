using Oravine.Game.Base.Common;
using Oravine.Game.Play.LevelEnd.Ladder;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.Leaving.Contents;

/// <summary>The step of the level win streak on which the attempt began, with the helpers that it brings.</summary>
public sealed class LevelWinStreakFailScreenContent : FailScreenContent
{
    private ILevelWinStreakService _streak = null!;

    public LevelWinStreakFailScreenContent() : base(nameof(LevelWinStreakFailScreenContent)) => Message.Text = Text.Of("LEAVING_COSTS_LEVEL_STREAK");

    [Inject]
    public void Inject(ILevelWinStreakService streak) => _streak = streak;

    public override bool ShouldDisplay() => _streak.HasRewardsToLoose();

    public override void Activate()
    {
        var steps = _streak.GetStepRewards();
        var helpers = steps[Math.Clamp(_streak.InitialProgress, 1, steps.Count) - 1].PreBoosters;
        var step = new Label($"{_streak.InitialProgress}/{_streak.MaxSteps}", "Step") { Anchor = Side.Bottom, Size = new(240, 80), Style = Lettering.Edged(68) };
        Showcase.DestroyChildren();
        Showcase.Add(new Row(6)
        {
            Content =
            [
                new Picture("icons/flame") { Size = new(250), Shadow = 12, Content = [step] },
                .. helpers.Select(kind => new Picture(LevelWinStreakView.IconOf(kind)) { Size = new(104), Shadow = 6 }),
            ],
        });
        base.Activate();
    }
}
