using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The three parts of a streak quest's tutorial: at the badge, at the invitation and on the path.</summary>
internal static class CrocTutorialCanvases
{
    public const string BadgeTarget = "StreakQuestBadge";
    public const string JoinTarget = "StreakQuestJoin";

    [Template(TournamentLayout.Folder + "PathLesson1")]
    private static SceneObject BuildFirst() => TutorialCanvas.Build("Badge lesson", Step(TutorialIdMap.StreakQuestFtueStep1, 1, BadgeTarget));

    [Template(TournamentLayout.Folder + "PathLesson2")]
    private static SceneObject BuildSecond() => TutorialCanvas.Build("Joining lesson", Step(TutorialIdMap.StreakQuestFtueStep2, 2, JoinTarget) with { StandsBelow = true });

    [Template(TournamentLayout.Folder + "PathLesson3")]
    private static SceneObject BuildThird() => TutorialCanvas.Build(
        "Path lesson", Step(TutorialIdMap.StreakQuestFtueStep3, 3), Step(TutorialIdMap.StreakQuestFtueStep4, 4), Step(TutorialIdMap.StreakQuestFtueStep5, 5));

    private static CanvasStep Step(string id, int number, string? target = null) => new(Text.Of($"CROC_LESSON_{number}"), target) { Id = id, Description = id };
}
