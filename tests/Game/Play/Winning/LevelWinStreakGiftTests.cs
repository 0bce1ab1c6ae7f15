using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Tests.Play.Winning;

public sealed class LevelWinStreakGiftTests : IDisposable
{
    private readonly TestGame _game = new TestGame
    {
        Level = 14, Toggles = { ["vi_streak_five"] = true }, Prepare = () => LevelWinStreakData.CurrentStep = 3,
    }.Start();

    private VedevIvuveLevelState Level => _game.Get<IVedevIvuveController>().CurrentLevelState!;

    private List<Entity> Jokers => [.. Level.World.GetEntitiesWithComponent<JokerComponent>()];

    private int Fireworks => Level.World.GetEntitiesWithComponent<FireworkComponent>().Count();

    private int[] OwnHelpers => [.. _game.Get<IPreboosterInventoryService>().Handlers.Select(handler => handler.ViewData.Amount.Value)];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_third_of_five_steps_brings_two_jokers_and_a_firework_and_a_quit_ends_that()
    {
        var own = OwnHelpers;
        _game.EnterLevel();

        Assert.Equal([6, 6], Jokers.Select(joker => joker.GetComponent<ShooterComponent>().Amount.Value));
        Assert.Equal((2, 1), (Jokers.Select(joker => joker.GetComponent<PositionComponent>().X).Distinct().Count(), Fireworks));
        Assert.Equal(own, OwnHelpers);

        _game.GoHome();
        _game.EnterLevel();
        Assert.Equal((0, 0, false), (Jokers.Count, Fireworks, _game.IsVisible("PreboosterJoker")));
    }

    [Fact]
    public void The_helpers_are_seen_flying_to_their_places_and_are_reported()
    {
        _game.EnterLevel();
        Assert.True(_game.IsVisible("PreboosterBomb"));
        var flying = (Element)_game.Find("PreboosterJoker")!;
        var places = Jokers.Select(joker => _game.Get<TutorialTargets>().FindToy(joker.Id)!.Value).ToList();

        _game.RunUntil(() => places.Any(place => place.Contains(flying.Offset)));
        _game.Run(3);

        Assert.False(_game.IsVisible("PreboosterJoker"));
        _game.SendReports();
        var start = Assert.Single(_game.Events("level_event"));
        Assert.Equal([1, 1, 0], ((string[])["Bomb", "Joker", "ExtraSkateboard"]).Select(kind => (int)start[$"{kind}_pre_booster_granted_from_streak"]!));
        Assert.Contains("3", Assert.Single(_game.Metrics("client_level_streak")));
    }

    [Fact]
    public void Who_has_begun_to_play_is_not_held_up_by_their_arrival()
    {
        _game.EnterLevel();
        Level.TotalShootersTapped = 1;
        SignalBus.Get<StartLevelWinStreakAnimationSignal>().Invoke();
        _game.Step();
        Assert.False(_game.IsVisible("PreboosterBomb"));
    }
}
