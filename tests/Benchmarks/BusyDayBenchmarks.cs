using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Benchmarks;

/// <summary>What a player sees most, with every event running.</summary>
internal static class BusyDayBenchmarks
{
    [Benchmark("Frame of the resting lobby on the busiest day", 4, NoGarbage = true, OnBusyDay = true)]
    private static Action Lobby(TestGame game) => Rest(game);

    [Benchmark("Frame of a resting level on the busiest day", 4, NoGarbage = true, OnBusyDay = true)]
    private static Action Level(TestGame game)
    {
        game.Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        return Rest(game);
    }

    private static Action Rest(TestGame game)
    {
        var frame = DrawingBenchmarks.FrameOf(new SceneObject());
        for (var count = 0; count < 1200; count++)
        {
            // These frames don't reach the backend, and a longer silence would count as a lost connection.
            if (count % 60 == 0)
                game.Settle();
            frame();
        }

        return frame;
    }
}
