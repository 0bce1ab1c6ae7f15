using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Tutorials;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Tutorials.Canvases;

namespace Oravine.Game.Events.MergeGames.Lessons;

/// <summary>The canvases that teach the merge chain games. They point at controls of the badge and the pop-up, which bear these ids.</summary>
public static class MergeLessons
{
    public const string Badge = "merge_badge";
    public const string Producer = "merge_producer";
    public const string Board = "merge_board";
    public const string Orders = "merge_orders";
    public const string RewardMap = "merge_reward_map";

    private const string Folder = "MergeGames/Lessons/";

    [Template(Folder + "Chain1")]
    private static SceneObject Chain1() => Build(MiniGameConst.MergeChainGameFtueStep1, "BADGE", Badge);

    [Template(Folder + "Chain2")]
    private static SceneObject Chain2() => Build(MiniGameConst.MergeChainGameFtueStep2, "PRODUCE", Producer);

    [Template(Folder + "Chain3")]
    private static SceneObject Chain3() => Build(MiniGameConst.MergeChainGameFtueStep3, "MERGE", Board, exercise: Merge);

    [Template(Folder + "Chain4")]
    private static SceneObject Chain4() => Build(MiniGameConst.MergeChainGameFtueStep4, "ORDERS", Orders);

    [Template(Folder + "Chain5")]
    private static SceneObject Chain5() => Build(MiniGameConst.MergeChainGameFtueStep5, "REWARDS", RewardMap);

    [Template(Folder + "Chain6")]
    private static SceneObject Chain6() => Build(MiniGameConst.MergeChainGameFtueStep6, "ENERGY", null);

    [Template(Folder + "Reveal1")]
    private static SceneObject Reveal1() => Build(MiniGameConst.BoardRevealGameFtueStep1, "WORKSHOP", Badge);

    [Template(Folder + "Reveal2")]
    private static SceneObject Reveal2() => Build(MiniGameConst.BoardRevealGameFtueStep2, "PRODUCE", Producer);

    [Template(Folder + "Reveal3")]
    private static SceneObject Reveal3() => Build(MiniGameConst.BoardRevealGameFtueStep3, "MERGE_KEYS", Board, exercise: Merge);

    [Template(Folder + "Reveal4")]
    private static SceneObject Reveal4() => Build(MiniGameConst.BoardRevealGameFtueStep4, "UPGRADE", Board, exercise: Feed);

    [Template(Folder + "Reveal5")]
    private static SceneObject Reveal5() => Build(MiniGameConst.BoardRevealGameFtueStep5, "FEED", Board, exercise: Feed);

    private static void Merge(Subscriptions listeners, Action onDone) => listeners.On<MergeChainGameItemsMergedSignal>(onDone);

    // A player who merges instead plays on, and what that sets off must be seen.
    private static void Feed(Subscriptions listeners, Action onDone) => listeners.On<MergeChainGameProducerFedSignal>(onDone).On<MergeChainGameItemsMergedSignal>(onDone);

    private static SceneObject Build(string step, string text, string? target, Action<Subscriptions, Action>? exercise = null) => TutorialCanvas.Build(
        $"Merge lesson {step}",
        new CanvasStep(Text.Of($"MERGE_LESSON_{text}"), target) { Id = step, Description = step, Exercise = exercise });
}
