using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>How far the player has come with the achievements of a chapter.</summary>
public sealed class ExpeditionMapAchView(ProgressBarComponent progressBarComponent) : Component
{
    public ScenarioBase? InProgressScenario { get; init; }

    /// <summary>For a chapter without achievements.</summary>
    public ScenarioBase? HiddenScenario { get; init; }

    public void Initialize(ChapterMapModel chapter)
    {
        progressBarComponent.SetProgress(chapter.AchievementProgress, 0, chapter.AchievementTargetProgress);
        if (!chapter.IsIntroMode)
            (chapter.AchievementProgress + chapter.AchievementTargetProgress < 1 ? HiddenScenario : InProgressScenario).ExecuteSafe();
    }
}
