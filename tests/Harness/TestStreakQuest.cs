using System.Text.Json.Nodes;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Harness;

public sealed partial class TestGame
{
    /// <summary>Whether the week's streak quest runs.</summary>
    public bool HasStreakQuest { get; set; }

    private void RemoveStreakQuest(JsonObject config)
    {
        if (!HasStreakQuest)
            config["improvedGae"] = new JsonArray();
    }

    private void MarkStreakQuestLessonSeen() => Get<TutorialsDataModel>().GetTutorialDataSafe(StreakQuestFtueAction.FeatureName).SeenFtue = true;
}
