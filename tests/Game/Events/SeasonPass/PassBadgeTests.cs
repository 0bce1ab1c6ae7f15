using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>The pass's badge in the lobby.</summary>
public sealed class PassBadgeTests : IDisposable
{
    private readonly TestGame _game = new();

    private float Bar => _game.Find($"Badge {_game.Pass()!.EventId}")!.GetBelow<ProgressBar>()!.Value;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(25, true)]
    [InlineData(30, false)]
    public void The_points_of_a_won_level_fly_to_the_badge_after_a_gem_that_it_brought(int level, bool bringsGem)
    {
        _game.Level = level;
        _game.WithShortPass().StartPass().ClosePass();
        Assert.Equal(0, Bar);
        _game.WinLevel();
        _game.Finish(_game.Get<EnvironmentManager>().ReturnToLobby());
        if (bringsGem)
            _game.PressWhenReady("GEM_REWARD_COLLECT");
        _game.RunUntil(() => _game.IsVisible("Gained"));
        Assert.Equal("+5", _game.Text("Gained"));
        _game.RunUntil(() => Bar == 0.5f);
        _game.OpenPass();
    }
}
