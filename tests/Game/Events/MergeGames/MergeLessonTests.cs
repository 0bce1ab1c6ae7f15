using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Views;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Harness.Merge;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>The first steps, from the badge to the reward map.</summary>
public sealed class MergeLessonTests
{
    [Fact]
    public void Orchard_teaches_its_first_steps_in_six_canvases_and_then_leaves_the_player_alone()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard, hasLessons: true);
        game.Start();
        Follow(game, 1, visit.Icon);
        Follow(game, 2, "Main producer");
        Assert.False(HintsOf(game).IsHintEnabled);
        WaitFor(game, 3);
        game.PressAt(Display.Size / 2);
        game.Run(1);
        Assert.EndsWith("3", Lesson!.Owner.Name, StringComparison.Ordinal);
        Assert.True(MergeGameVisit.In(game).MakeMove());
        Follow(game, 4);
        Follow(game, 5, "Reward map");
        game.Run(1);
        game.Press("Close rewards");
        Follow(game, 6);
        game.Run(2);
        Assert.Null(Lesson);
        Assert.False(HintsOf(game).IsHintEnabled);
        game.Press("Main producer");
    }

    [Fact]
    public void Toy_Workshop_has_its_player_produce_and_merge()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Workshop, hasLessons: true);
        game.Start();
        Follow(game, 1, visit.Icon);
        Follow(game, 2, "Main producer");
        WaitFor(game, 3);
        Assert.True(MergeGameVisit.In(game).MakeMove());
        game.Run(3);
        Assert.Null(Lesson);
        game.Press("Main producer");
    }

    [Theory]
    [InlineData("upgrade", 4)]
    [InlineData("paint", 5)]
    public void What_Toy_Workshop_says_to_tap_twice_is_used_while_the_words_stand(string item, int step)
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Workshop, hasLessons: true);
        game.Backend.Edit("merge-games", games => games["workshop"]!["board"]![9] = $"# toys-1 toys-1 {item} . . #");
        game.Start();
        Follow(game, 1, visit.Icon);
        Follow(game, 2, "Main producer");
        WaitFor(game, 3);
        visit = MergeGameVisit.In(game);
        Assert.True(visit.MakeMove());
        WaitFor(game, step);
        var found = visit.Find(item)!;
        for (var tap = 0; tap < 2; tap++)
            game.PressAt(visit.PointOf(found.position.Position));
        game.Run(0.5);
        Assert.Equal((true, null), (found.isCollected, Lesson));
    }

    [Fact]
    public void Who_leaves_before_the_board_has_taught_anything_is_taught_with_the_next_visit()
    {
        using var game = new TestGame();
        var visit = new MergeGameVisit(game, MergeGameVisit.Orchard, hasLessons: true);
        game.Start();
        Follow(game, 1, visit.Icon);
        game.RunUntil(() => game.CanPress("Close"));
        game.Run(0.1);
        game.Press("Close");
        game.Run(1.5);
        Assert.True(game.CanPress("Play"));

        game.PressWhenReady(visit.Icon);
        Follow(game, 2, "Main producer");
    }

    private static LobbyTutorialCanvas? Lesson => Stage.Find<LobbyTutorialCanvas>();

    private static IMergeGameEngineConfig HintsOf(TestGame game) =>
        game.Get<IPopupService>().PopupsContainer!.GetBelow<MergeChainMainPopupView>()!.Game!.MergeGameEngineController.EngineConfig;

    /// <summary>Does what a canvas asks for: presses its control, or taps anywhere.</summary>
    private static void Follow(TestGame game, int step, string? control = null)
    {
        WaitFor(game, step);
        if (control != null)
            game.PressWhenReady(control);
        else
            Tap(game);
    }

    /// <summary>In the middle, with a finger that strays a little.</summary>
    private static void Tap(TestGame game) => game.Drag(Display.Size / 2 + new Vector2(0, 4), Display.Size / 2 - new Vector2(0, 4), 0.05);

    private static void WaitFor(TestGame game, int step)
    {
        game.RunUntil(() => Lesson is { } lesson && lesson.Owner.Name.EndsWith($"{step}"), limit: 40);
        game.Run(1);
    }
}
