/*
 * Draws frames of the lobby while rewards are under way, adding a life, a coin and a shuffle
 * reward to the queue at regular intervals.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Economy.Rewards.Typed;

namespace Oravine.Benchmarks;

internal static class RewardBenchmarks
{
    private const int FramesBetweenWins = 30;

    [Benchmark("Frame of the lobby while coins, lives and boosters fly", 4)]
    private static Action FlyingRewards(TestGame game)
    {
        game.Level = 27;
        game.SwitchTo("with a win");
        game.Run(5);
        var (queue, frame, count) = (game.Get<LobbyRewardQueue>(), DrawingBenchmarks.FrameOf(new SceneObject()), 0);
        return () =>
        {
            // True for the counts 0, 30, 60 and so on, so the very first frame already starts a
            // batch. The animation isn't awaited: it plays on over the frames that follow.
            if (count++ % FramesBetweenWins == 0)
            {
                queue.AddToQueue(new LimitlessLifeReward(TimeSpan.FromMinutes(1)));
                queue.AddToQueue(new CoinReward(64));
                queue.AddToQueue(new ShuffleReward(2, 1));
                queue.StartToAnimate().Forget();
            }

            frame();
        };
    }
}
