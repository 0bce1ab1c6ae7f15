using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The tutorial on the path: the first free reward is claimed, then the mission bar and the paid side are shown.</summary>
internal static class QiroPassLessons
{
    public const string FreeReward = "pass_free_reward";
    public const string MissionBar = "pass_mission_bar";
    public const string PaidReward = "pass_paid_reward";

    [Template(PassLayout.Folder + "Lesson")]
    private static SceneObject Build()
    {
        var canvas = TutorialCanvas.Build(
            "Pass lesson", Step(TutorialIdMap.QiroPassFtueStep1, 1, FreeReward), Step(TutorialIdMap.QiroPassFtueStep2, 2, MissionBar), Step(TutorialIdMap.QiroPassFtueStep3, 3, PaidReward));
        canvas.Add(new Impressions());
        return canvas;
    }

    private static CanvasStep Step(string id, int number, string target) => new(Text.Of($"PASS_LESSON_{number}"), target) { Id = id, Description = id };

    /// <summary>Reports that a step was seen, beside its completion.</summary>
    private sealed class Impressions : Component
    {
        private static readonly Dictionary<string, string> Ids = new()
        {
            [TutorialIdMap.QiroPassFtueStep1] = TutorialIdMap.QiroPassFtueImpression1,
            [TutorialIdMap.QiroPassFtueStep2] = TutorialIdMap.QiroPassFtueImpression2,
            [TutorialIdMap.QiroPassFtueStep3] = TutorialIdMap.QiroPassFtueImpression3,
        };

        protected override void OnCreate() => Subscriptions.Of(this).On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), (id, description, source) =>
        {
            if (Ids.TryGetValue(id, out var impression))
                SignalBus.Get<TutorialStepCompletedAnalyticSignal>().Invoke(impression, description, source);
        });
    }
}
